#include "game/activities/streak/VGameConstantWinBaseDialog.h"

#include "engine/motion/Tween.h"
#include "game/match3/model/BoardEnums.h"

static const char* iconOf(VMatch3::VElementName element) {
    using enum VMatch3::VElementName;
    switch (element) {
        case LINE_H: return "Icon/M3/icon_booster_cross_h";
        case LINE_V: return "Icon/M3/icon_booster_cross_v";
        case BOMB: return "Icon/M3/icon_m3_bomb";
        case COLOR_ERASE: return "Icon/M3/icon_m3_color_erase";
        case SQUARE_ERASE: return "Icon/M3/icon_m3_square_erase";
        default: return "";
    }
}

int VGameConstantWinBaseDialog::FillIcons(const List<Ref<Image>>& icons, const Cells& cells) {
    for (const Ref<Image>& icon : icons) icon->object->SetActive(false);
    int count = 0;
    for (auto& [cell, element] : cells) {
        if (!icons.Has(count)) break;
        icons[count]->sprite = iconOf(element);
        AddBoosterTransform(cell, icons[count++]->object);
    }
    return count;
}

void VGameConstantWinBaseDialog::Init(const Cells& cells, Callback<> replace, Callback<> close, int addSteps) {
    SetIgnoreMask(true);
    applyTimescale = true;
    _instance = this;
    _replaceCallback = std::move(replace);
    _closeCallback = std::move(close);
    _addSteps = addSteps;
    _flying = cells.Count();
    InitBoosters(cells);
    if (!startSound.empty()) PlaySound(startSound);
    StartRoutine(HandOut());
}

Routine VGameConstantWinBaseDialog::HandOut() {
    constexpr double toRead = 0.5, toComeOut = 0.75, atMost = 2;
    co_await Seconds(toRead);
    ShowBoosters();
    co_await Seconds(toComeOut);
    Place();
    co_await Seconds(atMost);
    Finish();
}

void VGameConstantWinBaseDialog::PopUp(const Ref<SceneObject>& icon, float delay) {
    icon->SetActive(true);
    icon->scale = {0, 0, 1};
    Tween::Scale(icon, 1, 0.4f).Ease(Ease::OutBack).Delay(delay);
}

void VGameConstantWinBaseDialog::Place() {
    if (!_replaceCallback) return;
    std::exchange(_replaceCallback, nullptr)();
    OnShowBoosterComplete();
}

void VGameConstantWinBaseDialog::CloseConstantWinDialog() {
    if (--_flying <= 0) Finish();
}

void VGameConstantWinBaseDialog::Finish() {
    if (!_closeCallback) return;
    Place();
    _instance = nullptr;
    CloseDialog();
    std::exchange(_closeCallback, nullptr)();
}
