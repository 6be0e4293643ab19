#include "game/shell/maindialog/VMenuButtonManager.h"

#include "engine/data/Codec.h"
#include "game/shell/maindialog/VMainDialogNotifyButton.h"

template <> const engine::Codec& engine::codec<VMenuButtonId>() { return byName<VMenuButtonId>(); }

using enum VMenuButtonId;
using ButtonState = VMenuButtonManager::ButtonState;

static bool countsForTheMenu(VMenuButtonId id) {
    return id == MAIL || id == DAILYTASK || id == REDEEM_CODE || id == PLAYER_CARD || id == SETTING;
}

const ButtonState& VMenuButtonManager::SetVisible(MenuButtonId id, bool v) {
    ButtonState& state = _menuStateMap[id];
    if (std::exchange(state.visible, v) != v && state.button) state.button->SetVisible(v);
    return state;
}

const ButtonState& VMenuButtonManager::SetNotify(MenuButtonId id, bool v) {
    ButtonState& state = _menuStateMap[id];
    if (std::exchange(state.notify, v) == v) return state;
    if (state.button) state.button->SetNotify(v);
    if (countsForTheMenu(id)) {
        menuNotify = IsMenuHasNotifyItem();
        SaveMenuNotify();
    }
    return state;
}

const ButtonState& VMenuButtonManager::SetNewFeature(MenuButtonId id, bool v) {
    ButtonState& state = _menuStateMap[id];
    if (std::exchange(state.newFeature, v) == v) return state;
    if (state.button) state.button->SetNewFeature(v, newFeatureObj);
    const bool marksTheMenu = id == MAIL || id == DAILYTASK;
    if (v && marksTheMenu) {
        menuNewFeature = true;
        SaveMenuNotify();
    }
    return state;
}

Ptr<const ButtonState> VMenuButtonManager::GetOneNotifyItem() const {
    for (auto& [id, state] : _menuStateMap)
        if (state.notify) return &state;
    return nullptr;
}

const ButtonState& VMenuButtonManager::RegisterButton(MenuButtonId id, const Ref<VMainDialogNotifyButton>& button) {
    ButtonState& state = _menuStateMap[id];
    state.button = button;
    button->SetNotify(state.notify);
    button->SetVisible(state.visible);
    button->SetNewFeature(state.newFeature, newFeatureObj);
    return state;
}

const ButtonState& VMenuButtonManager::UnregisterButton(MenuButtonId id, const Ref<VMainDialogNotifyButton>& button) {
    ButtonState& state = _menuStateMap[id];
    if (state.button == button) state.button = nullptr;
    return state;
}

bool VMenuButtonManager::IsMenuHasNotifyItem() const {
    for (auto& [id, state] : _menuStateMap)
        if (state.notify && countsForTheMenu(id)) return true;
    return false;
}

void VMenuButtonManager::ClearMenuState() {
    menuNotify = false;
    menuNewFeature = false;
    SaveMenuNotify();
}

void VMenuButtonManager::ForgetMarks() {
    for (const auto& [id, state] : Dict(_menuStateMap)) {
        SetNotify(id, false);
        SetNewFeature(id, false);
    }
    ClearMenuState();
}

void VMenuButtonManager::SaveMenuNotify() {
    if (mainMenuRedPoint) mainMenuRedPoint->SetActive(menuNotify);
    if (newFeatureObj) newFeatureObj->SetActive(menuNewFeature);
}

void VMenuButtonManager::SetNewFeatureObj(const Ref<SceneObject>& mark) {
    newFeatureObj = mark;
    if (!mark) return;
    mark->SetActive(menuNewFeature);
    for (auto& [id, state] : _menuStateMap)
        if (state.button && state.newFeature) state.button->SetNewFeature(true, mark);
}
