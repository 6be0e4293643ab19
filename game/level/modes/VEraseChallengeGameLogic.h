// The levels of the weekly challenge: all of them are played on one budget of moves, and pay tickets.
#pragma once
#include "game/level/LevelWon.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VEraseChallengeGameLogic : public VLogicBase {
    void registerEvents() override;
    ON(GameEvents::ChallengePrepare, e);
    ON(GameEvents::ErasePlayChallenge, e);
    ON(GameEvents::EraseTryContinueGame, e);
    ON(GameEvents::EraseIncreaseMove, e);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::EraseChallengeFinish, e);
    ON(GameEvents::EraseChallengeRestart, e);
    ON(GameEvents::EraseEndLevel, e);

    static void SetMatch3Background(int stageId, int stageIndex);
    static bool PlayGame(int stageId, int index, const List<ReplaceBooster>& usedItems,
                         const VEraseRuntimeData::Pages& eraseMapDatas);
    static int PayForLevel(VEraseRuntimeData& play);
    static void ChallengeSuccess(const Shared<VEraseRuntimeData>& runtime);
    static void ChallengeFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option);
    void NoteMoves(bool isAway) const;

    Shared<VEraseRuntimeData> _settled;  // the last play whose moves were charged, or given back
};
}  // namespace VMatch3
