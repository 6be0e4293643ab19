// What is played when all main levels are won: some of them again, in a round. They pay coins only while the player
// needs any for furniture.
#pragma once
#include "game/level/LevelWon.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VEraseMasterLogic : public VLogicBase {
    ON(GameEvents::MaterPrepare, e);
    ON(GameEvents::ErasePlayMaster, e);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::EraseEndLevel, e);

    bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                  const VEraseRuntimeData::Pages& eraseMapDatas);
    void GameSuccess(const Shared<VEraseRuntimeData>& runtime);
};
}  // namespace VMatch3
