// The win streak in the dialogs before a level.
#pragma once
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/runtime/VComponentBase.h"

class VM3ConstantWinBaseContainer : public VComponentBase {
public:
    virtual void Init() {}
    virtual void InitUi(bool /*isRestart*/) {}  // of the kinds that a loss only reduces
    virtual void PlaySkeletonDisappear() {}     // of the kind with figures
    CLICK(OnClickReady) { VConstantWinHelper::ShowConstantWinDetailDialog(); }
};
