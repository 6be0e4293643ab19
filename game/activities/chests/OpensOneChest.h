// A page opens one chest at a time: from the tap on it until its dialog has closed. The chests ask first and then tell,
// in events of their own:
//
//   class VDailyTaskLogic : public OpensOneChest<GameEvents::DailyChestSetOpen, GameEvents::DailyChestIsOpen> {
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

template <class SetOpen, class IsOpen> class OpensOneChest : public VLogicBase {
public:
    void OnClaimDialogClosed() { isClaimDialogOpen = false; }

private:
    ON(SetOpen) { isClaimDialogOpen = true; }
    ON(IsOpen, e) { e.callBack(isClaimDialogOpen); }

    PerPlayer<bool> isClaimDialogOpen = false;
};
