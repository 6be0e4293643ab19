// What master and elite levels have in common.
#pragma once
#include "game/level/LevelWon.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3::MasterLevels {
void Start(const std::string& fileName, int levelId, const List<ReplaceBooster>& usedItems,
           const VEraseRuntimeData::Pages& pages, VGameMode mode, const std::string& playType);
void BookWin(const Shared<VEraseRuntimeData>& runtime, int coins);
// The timed events have their share of the bonus; then the win is shown.
void ShowWin(const Shared<VEraseRuntimeData>& runtime, int coins, const Callback<>& whenClosed);
void GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option);
}  // namespace VMatch3::MasterLevels
