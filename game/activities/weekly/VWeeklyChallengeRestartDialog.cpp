#include "game/activities/weekly/VWeeklyChallengeRestartDialog.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VWeeklyChallengeRestartDialog, "Main_Weekly_Challenge_Restart_Dialog");

void VWeeklyChallengeRestartDialog::Start() {
    priceLabel->text = std::to_string(VGameRuntime::GameConfig()->WeeklyChPlayRestartGem);
    initStepLabel->text = std::to_string(VGameRuntime::GameConfig()->WeeklyChStartMoves);
}

void VWeeklyChallengeRestartDialog::OnRestart() {
    const VUserChallengeData& challenge = VChallengeHelper::Data();
    if (challenge.resetTimes > 0) return;
    if (!challenge.IsOpen()) return GameUtils::Prompt("TID_CODE_WEEKLY_CH_TIME_OUT");
    auto paid = own([this](bool ok) {
        if (!ok) return;
        if (!gone()) VUIManager::PopDialog(this);
        Send<GameEvents::ChallengeReset>();
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, VGameRuntime::GameConfig()->WeeklyChPlayRestartGem,
                                                  paid, "challenge_reset"));
}
