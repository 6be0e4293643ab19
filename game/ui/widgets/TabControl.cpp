/*
 * Tells both signals which toggle of a group has come on. Wake finds the toggles, selects the
 * default and listens to them; after that a toggle that comes on leads to Announce, whoever turned
 * it on.
 */
#include "game/ui/widgets/TabControl.h"

TYPE_NAME(TabControl, "TabControl");

void TabControl::Wake() {
    if (!Content) Content = object->GetOrAdd<ToggleGroup>();
    RefreshGroup();
}

void TabControl::RefreshGroup() {
    if (!KnowsToggles()) Toggles = object->GetBelow<Toggle>();
    _refreshed = true;
    // Drops the listeners of an earlier call, or a toggle would be heard twice. Some of the
    // toggles may be gone by now.
    for (auto& [toggle, listener] : std::exchange(_heard, {}))
        if (toggle) toggle->onValueChanged -= listener;
    for (int i = 0; i < Toggles.Count(); ++i) {
        Ref<Toggle> toggle = Toggles[i];
        // Set before this toggle is listened to, so that going back to the default is not
        // announced by it.
        toggle->Set(i == DefaultIndex);
        _heard.push_back({toggle, Listen(toggle->onValueChanged, [this](bool isOn) { OnToggleChanged(isOn); })});
    }
}

int TabControl::CurrentIndex() const {
    for (int i = 0; i < Toggles.Count(); ++i)
        if (Toggles[i]->isOn) return i;
    return -1;
}

void TabControl::OnToggleChanged(bool isOn) {
    // A change of tabs turns one toggle off and another on; only the second is told, so listeners
    // hear of it once.
    if (isOn) Announce(CurrentIndex());
}

void TabControl::Announce(int index) {
    SelectChanged(index);
    SelectItemChanged(Toggles[index]);
}

void TabControl::SetSelect(int index) {
    if (!KnowsToggles()) return Log::Error("[TabControl] Toggles is null");
    if (Toggles.empty()) return Log::Warning("[TabControl] index is out of range:{0}/{1}", index, Toggles.Count());
    if (index >= Toggles.Count()) index = 0;
    // Setting a toggle that is already on would change nothing, so this case is announced
    // directly.
    if (Toggles[index]->isOn)
        Announce(index);
    else
        Toggles[index]->Set(true);
}

void TabControl::HideTab(int index, int defaultIndex) {
    if (!Toggles.Has(index)) return;
    // The selection moves on before the tab disappears, so that the hidden tab is not the current
    // one.
    if (index == CurrentIndex()) Toggles[defaultIndex]->Set(true);
    Toggles[index]->object->SetActive(false);
}

void TabControl::ShowTab(int index) {
    if (Toggles.Has(index)) Toggles[index]->object->SetActive(true);
}
