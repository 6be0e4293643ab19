// The levels of the extra-level event: they cost its energy, pay gems, and lead back to its screen.
#pragma once
#include "game/level/LevelWon.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VEraseExtraLevelLogic : public VLogicBase {
    ON(GameEvents::ExtraLevelPrepare, e);
    ON(GameEvents::ErasePlayExtraLevel, e);
    ON(GameEvents::EraseTryContinueGame, e);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::EraseEndLevel, e);

    static void SetMatch3Background(int extraLevelId);
    bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                  const VEraseRuntimeData::Pages& eraseMapDatas);
    bool IsOfThisEdition() const;
    void GameSuccess(const Shared<VEraseRuntimeData>& runtime);
    void GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option);
    void BackToEvent();

    int _playedEdition = 0;
};
}  // namespace VMatch3
