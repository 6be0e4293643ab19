#include "game/activities/weekly/VM3WeeklyEndConfirmDialog.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VM3WeeklyEndConfirmDialog, "Game_Weekly_End_Confirm_Dialog");

using VMatch3::VEraseExitOption;

void VM3WeeklyEndConfirmDialog::Init(Shared<VMatch3::VEraseRuntimeData> runtime) {
    _runtime = std::move(runtime);
    UpdateTarget();
    UpdateFestival();
    moveUsed->text = std::to_string(-_runtime->moveUsed);
    gemCost->text = std::to_string(VGameRuntime::GameConfig()->WeeklyChRestartGem);
}

void VM3WeeklyEndConfirmDialog::OnBuy() {
    const VUserChallengeData& challenge = VChallengeHelper::Data();
    if (!challenge.IsOpen() || challenge.isNew) return GameUtils::Prompt("TID_CODE_WEEKLY_CH_TIME_OUT");
    if (_isLeaving) return;
    if (_runtime->goal.IsTargetFinished()) return OnClose();  // pieces that still fell have won the level
    auto paid = own([this](bool ok) {
        if (!ok) return;
        Send<GameEvents::EraseChallengeGiveMoveBack>();
        Leave(VEraseExitOption::CHALLENGE_FLY_STEP);
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, VGameRuntime::GameConfig()->WeeklyChRestartGem, paid,
                                                  "reset_challenge_level"));
}

void VM3WeeklyEndConfirmDialog::Leave(VEraseExitOption option) {
    if (std::exchange(_isLeaving, true)) return;
    VUIManager::PopDialog(this, loose([option] { Send(GameEvents::EraseExitManually::Create(option)); }));
}
