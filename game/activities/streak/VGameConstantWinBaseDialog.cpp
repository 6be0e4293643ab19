#include "game/activities/streak/VGameConstantWinBaseDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/match3/model/BoardEnums.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGameConstantWinBaseDialog, "Game_Constant_Win_Dialog");
TYPE_NAME(VGameConstantWinBaseDialog, "Game_Reduce_Constant_Dialog");
TYPE_NAME(VGameConstantWinBaseDialog, "Game_Palace_Constant_Win_Dialog");
TYPE_NAME(VGameConstantWinBaseDialog, "Game_Constant_Win_Reskin_Dialog");
TYPE_NAME(VGameConstantWinBaseDialog, "Game_Reduce_Special_Constant_Dialog");
TYPE_NAME(VGameConstantWinBaseDialog, "Game_Clear_Constant_Win_Dialog");
TYPE_NAME(VGameConstantWinBaseDialog, "Game_Common_6_Constant_Win_Dialog");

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

void VGameConstantWinBaseDialog::Init(const Cells& cells, Callback<> replace, Callback<> close, int) {
    SetIgnoreMask(true);
    applyTimescale = true;
    Instance = this;
    _replaceCallback = std::move(replace);
    _closeCallback = std::move(close);
    _flying = cells.Count();
    const bool isOfPalace = dialogName == "Game_Palace_Constant_Win_Dialog";
    VLocalizeLabel::SetText(wins, "TID_CODE_SHARE_CONSTANT",
                            isOfPalace ? VConstantWinPalaceHelper::EventData()->ConstantWinCount()
                                       : VConstantWinHelper::GetConstantWinCount());
    int icon = 0;
    for (auto& [cell, element] : cells) {
        if (!boosters.Has(icon)) break;
        boosters[icon]->sprite = iconOf(element);
        _boosterTransforms[cell] = boosters[icon++]->object;
    }
    for (const Ref<Image>& booster : boosters) booster->object->SetActive(false);
    Send(GameEvents::PlaySound::Create("m_balloon_start"));
    StartRoutine(HandOut());
}

Ref<SceneObject> VGameConstantWinBaseDialog::GetFirstBoosterTransform() const {
    return boosters.empty() ? nullptr : boosters[0]->object;
}

Routine VGameConstantWinBaseDialog::HandOut() {
    constexpr double toRead = 0.5, toSpread = 0.75, atMost = 2;
    co_await Seconds(toRead);
    ShowBoosters();
    co_await Seconds(toSpread);
    Place();
    co_await Seconds(atMost);
    Finish();
}

void VGameConstantWinBaseDialog::ShowBoosters() {
    constexpr float seconds = 0.65f, between = 0.06f, apart = 170;
    if (VConstantWinHelper::Data().winType() == VConstantWinType::PRECLEAR) return;  // its planes are the board's
    const int count = _boosterTransforms.Count();
    for (int i = 0; i < count; ++i) {
        const SceneObject& icon = *boosters[i]->object;
        boosters[i]->object->SetActive(true);
        const float x = apart * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        Tween::Move(boosters[i], {x, icon.position.y - apart}, seconds)
            .Ease(Ease::OutBack)
            .Delay(between * static_cast<float>(i));
    }
}

void VGameConstantWinBaseDialog::Place() { std::exchange(_replaceCallback, nullptr)(); }

void VGameConstantWinBaseDialog::CloseConstantWinDialog() {
    if (--_flying <= 0) Finish();
}

void VGameConstantWinBaseDialog::Finish() {
    if (!_closeCallback) return;
    Place();
    Instance = nullptr;
    CloseDialog();
    std::exchange(_closeCallback, nullptr)();
}
