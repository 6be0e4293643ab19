#pragma once

// The two looks of a tab's button. The usual one is the kit's TabButton.
class VTabButton : public Component {
public:
    NODE(Button, Off);      // selects the tab
    NODE(SceneObject, On);  // while the tab is selected

    void ShowSelected(bool selected);
};
