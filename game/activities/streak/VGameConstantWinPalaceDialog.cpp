#include "game/activities/streak/VGameConstantWinPalaceDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/level/hud/MovesDisplay.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VGameConstantWinPalaceDialog, "Game_Palace_Constant_Win_Dialog");

using PalaceStreak = VConstantWinPalaceHelper;

int VGameConstantWinPalaceDialog::Level() const { return PalaceStreak::EventData()->GetConstantWinLevel(); }
int VGameConstantWinPalaceDialog::Wins() const { return PalaceStreak::EventData()->ConstantWinCount(); }

Vector2 VGameConstantWinPalaceDialog::DirectionOf(int icon, int) const {
    constexpr float part = 0.8f;
    return {icon % 4 < 2 ? part : -part, icon % 2 == 0 ? part : -part};
}

void VGameConstantWinPalaceDialog::ShowBoosters() {
    VGameConstantWinDialog::ShowBoosters();
    if (addSteps() > 0) PopUp(AddStepGo, 0);
}

// The extra moves are added even when there is no counter to fly to.
void VGameConstantWinPalaceDialog::OnShowBoosterComplete() {
    if (addSteps() < 1) return;
    auto add = loose([steps = addSteps(), icon = AddStepGo] {
        if (icon) icon->SetActive(false);
        Send<GameEvents::AddMoveOrTime>();
        Send(GameEvents::EraseIncreaseMove::Create(steps, {}, false, "constant_win_palace"));
    });
    auto display = VUIManager::FindDialogByName(VMatch3::VEraseGameDialog::NAME).as<VMatch3::VEraseGameDialog>();
    if (!display) return add();
    constexpr float seconds = 0.6f;
    Tween::Move(AddStepGo, display->Moves()->GetMoveOrTimeLabelPosition(), seconds).InWorld();
    RoutineExtensions::DoDelay(add, seconds);
}
