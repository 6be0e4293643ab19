#include "game/activities/weekly/VM3WeeklyRestartDialog.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/level/VEraseManager.h"

TYPE_NAME(VM3WeeklyRestartDialog, "Game_Weekly_Lose_Restart_Dialog");

using namespace VMatch3;

void VM3WeeklyRestartDialog::Init(VGameMode mode, int id, int index, const std::string& hintBoosterId) {
    VM3StartBaseDialog::Init(mode, id, index, hintBoosterId);
    const auto play = VEraseManager::CurrentPlay();
    move->SetInitValue(std::max(0, VChallengeHelper::Data().stepLeft - (play ? play->moveUsed : 0)));
    Send(GameEvents::ChallengeSyncStepWithAnim::Create(startPos->WorldPosition()));
    Delay(DELAY, [this] { _canPlay = true; });
}

void VM3WeeklyRestartDialog::Play() {
    if (!_canPlay || !_taps.Accepts()) return;
    Send<GameEvents::EraseEndGame>();
    Send(GameEvents::ErasePlayChallenge::Create(_stageId, _stageLevelindex, _eraseMapDatas, GetUsedBoosters()));
}

void VM3WeeklyRestartDialog::OnClose() {
    VUIManager::PopDialog(this,
                          [] { Send(GameEvents::EraseExitManually::Create(VEraseExitOption::CHALLENGE_RESTART)); });
}
