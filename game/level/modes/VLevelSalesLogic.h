// What a running level asks for, in whatever mode: more moves or seconds for gems or for a video, and the price of its
// boosters.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VLevelSalesLogic : public VLogicBase {
    ON(GameEvents::EraseTryContinueGame, e);
    ON(GameEvents::EraseTryEndGame, e);
    ON(GameEvents::PurchaseContinue, e);
    ON(GameEvents::VGA_GameStartRvAddStep, e);
    ON(GameEvents::EraseTryPlayWithVideo, e);
    ON(GameEvents::UseBoosterItemDone, e);
    ON(GameEvents::EraseLevelOperated, e);
    ON(GameEvents::EraseTracking, e);
    static void TryWatchVideo(const VEraseRuntimeData& runtimeData, const Callback<bool, bool, int>& callback);
};
}  // namespace VMatch3
