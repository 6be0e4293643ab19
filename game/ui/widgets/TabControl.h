#pragma once

// A tab bar over the toggles of a group.
class TabControl : public Component {
public:
    Signal<int> SelectChanged;
    Signal<Ref<Toggle>> SelectItemChanged;
    Ref<ToggleGroup> Content;  // on its own object, unless another is given
    NODES(Toggle, Toggles);    // none: all below it
    PROP(int, DefaultIndex) = 0;

    int CurrentIndex() const;   // -1: none
    void RefreshGroup();        // back to the default, without telling
    void SetSelect(int index);  // tells of it even when it was selected; beyond the last: the first
    void HideTab(int index, int defaultIndex);
    void ShowTab(int index);

private:
    void Wake() override;
    void OnToggleChanged(bool isOn);
    void Announce(int index);
    bool KnowsToggles() const { return _refreshed || !Toggles.empty(); }

    struct Heard {
        Ref<Toggle> toggle;
        int listener;
    };
    List<Heard> _heard;
    bool _refreshed = false;
};
