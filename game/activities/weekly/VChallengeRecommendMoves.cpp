#include "game/activities/weekly/VChallengeRecommendMoves.h"

#include "game/level/VEraseManager.h"
#include "game/match3/game/VEraseRuntimeData.h"

TYPE_NAME(VChallengeRecommendMoves, "VChallengeRecommendMoves");

void VChallengeRecommendMoves::Start() {
    const auto play = VMatch3::VEraseManager::CurrentPlay();
    const bool isWeekly = play && play->gameMode == VMatch3::VGameMode::CHALLENGE;
    savedMoves->SetActive(isWeekly);
    if (!isWeekly) return;
    // The play keeps this listener, so that must not keep the play.
    auto show = [this, from = play.get()] { counter->text = std::to_string(from->recommendMoveLeft); };
    Listen(play->MoveChangeEvent, show);
    show();
}
