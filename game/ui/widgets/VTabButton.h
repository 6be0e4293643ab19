#pragma once

// The two looks of a tab's button. A template gives the usual one its caption so:
//
//   {"name": "TabButtons[0]", "like": "Widgets/VTabButton", "with": {"offText": {"text": ...}, "onText": {"text":
//   ...}}}
class VTabButton : public Component {
public:
    NODE(Button, Off);      // selects the tab
    NODE(SceneObject, On);  // while the tab is selected

    void ShowSelected(bool selected);
};
