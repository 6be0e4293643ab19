// A bar of named tabs: each is a page with a button. The buttons stand in the template, or are copies of one.
#pragma once
#include "engine/ui/Selection.h"
#include "game/ui/widgets/VTab.h"
#include "game/ui/widgets/VTabButton.h"

using VTabSelectEvent = Signal<int>;

template <std::derived_from<VTab> TTab, std::derived_from<VTabButton> TTButton> class VTabsCustom : public Component {
public:
    PROP(bool, IsButtonTemplate) = false;
    OPTIONAL_NODE(SceneObject, ButtonParent);
    OPTIONAL_NODE(TTButton, ButtonTemplate);
    PROP(std::string, DefaultTabName);   // empty: the first
    PROP(bool, KeepTabsActive) = false;  // the selected page comes to the front, and the others stay
    PROP(bool, IsForceButtonPosition) = false;
    NODES(SceneObject, ForceTButtonTransforms);  // where the copies stand, when there is one for each tab
    VTabSelectEvent OnTabSelect;                 // also for the tab that was selected already

    List<TTab>& TabObjects() { return tabObjects; }
    const List<Ref<TTButton>>& GetTabButtons() const { return TabButtons; }
    int SelectedTabIndex() const { return _selected; }  // -1: none yet
    Ptr<TTab> SelectedTab() { return tabObjects.Has(_selected) ? &tabObjects[_selected] : nullptr; }

    Ptr<TTab> GetTabByName(const std::string& tabName) {
        for (TTab& tab : tabObjects)
            if (tab.TabName == tabName) return &tab;
        return nullptr;
    }

    void SelectTab(const std::string& tabName) {
        if (auto tab = GetTabByName(tabName))
            SelectTab(*tab);
        else
            Log::Warning("Tab with specified name \"{0}\" not found.", tabName);
    }

    void SelectTab(const TTab& tab) {
        for (int i = 0; i < tabObjects.Count(); ++i)
            if (&tabObjects[i] == &tab) return Select(i);
        throw Error(Format("Tab with name \"{0}\" not found.", tab.TabName));
    }

    // After a change of the tabs. Opens the default one.
    virtual void UpdateButtons() {
        RemoveCallbacks();
        if (IsButtonTemplate) MakeButtons();
        for (int i = 0; i < tabObjects.Count(); ++i)
            Callbacks.push_back(Listen(TabButtons[i]->Off->onClick, [this, i] { Select(i); }));
        if (tabObjects.empty()) return;
        if (!DefaultTabName.empty()) {
            if (auto tab = GetTabByName(DefaultTabName)) return SelectTab(*tab);
            Log::Warning("Tab with specified DefaultTabName \"{0}\" not found. Opened first Tab.", DefaultTabName);
        }
        Select(0);
    }

protected:
    void Start() override { Init(); }

    void Init() {
        if (std::exchange(isInited, true)) return;
        if (IsButtonTemplate) {
            if (!ButtonTemplate)
                throw NullReference("ButtonTemplate is null. Set object of type SceneObject to ButtonTemplate.");
            if (!ButtonParent)
                throw NullReference("BtnContainer is null. Set object of type SceneObject to Container.");
            ButtonTemplate->object->SetActive(false);
        } else if (TabButtons.empty()) {
            throw NullReference("TabButtons is empty.");
        }
        UpdateButtons();
    }

    GROUPS(TTab, tabObjects);
    NODES(TTButton, TabButtons);  // one for each tab, in their order

private:
    void Select(int index) {
        Ref<SceneObject> page = tabObjects[index].TabObject;
        Ref<TTButton> button = TabButtons[index];
        _selected = index;
        if (KeepTabsActive) {
            page->SetSiblingIndex(-1);
        } else {
            for (TTab& tab : tabObjects) tab.TabObject->SetActive(false);
            page->SetActive(true);
        }
        for (auto& each : TabButtons) each->ShowSelected(each == button);
        OnTabSelect(index);
        if (button) Selection::Set(button->object);  // a listener may have closed the dialog
    }

    void MakeButtons() {
        for (auto& old : std::exchange(_copies, {})) Destroy(old);
        TabButtons.clear();
        bool placed = IsForceButtonPosition && ForceTButtonTransforms.size() == tabObjects.size();
        for (size_t i = 0; i < tabObjects.size(); ++i) {
            Ref<TTButton> button = Clone(ButtonTemplate);
            button->object->MoveBelow(ButtonParent);
            button->object->SetActive(true);
            if (placed) button->object->position = ForceTButtonTransforms[i]->position;
            button->Off->interactable = true;
            TabButtons.push_back(button);
            _copies.push_back(button->object);
        }
    }

    void RemoveCallbacks() {
        for (size_t i = 0; i < Callbacks.size(); ++i) TabButtons[i]->Off->onClick -= Callbacks[i];
        Callbacks.clear();
    }

    List<int> Callbacks;  // what each button's onClick answered
    List<Ref<SceneObject>> _copies;
    int _selected = -1;
    bool isInited = false;
};
