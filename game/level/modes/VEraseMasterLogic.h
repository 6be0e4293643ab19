// What is played when all main levels are won: some of them again, in a round. They pay coins only while the player
// needs any for furniture.
#pragma once
#include "game/level/LevelWon.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VEraseMasterLogic : public VLogicBase {
private:
    ON(GameEvents::MaterPrepare, e);
    ON(GameEvents::ErasePlayMaster, e);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::EraseEndLevel, e);

    bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                  const VEraseRuntimeData::Pages& eraseMapDatas);
    void GameSuccess(const Shared<VEraseRuntimeData>& runtime);

    bool _isEnergyUnlimited = false;  // when the last level began
};

// What master and elite levels have in common.
namespace MasterLevels {
void Start(const std::string& fileName, int levelId, const List<ReplaceBooster>& usedItems,
           const VEraseRuntimeData::Pages& pages, VGameMode mode, const std::string& playType);
void BookWin(const Shared<VEraseRuntimeData>& runtime, int coins, bool energyWasTaken);
// The timed events have their share of the bonus; then the win is shown.
void ShowWin(const Shared<VEraseRuntimeData>& runtime, int coins, const Callback<>& whenClosed);
void GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option);
}  // namespace MasterLevels
}  // namespace VMatch3
