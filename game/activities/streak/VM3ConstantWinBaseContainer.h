// The win streak in the dialogs before a level.
#pragma once
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/runtime/VComponentBase.h"

class VM3ConstantWinBaseContainer : public VComponentBase {
public:
    virtual void Init() {}
    virtual void InitUi(bool /*isRestart*/) {}  // in place of Init, for a streak that a loss only reduces
    virtual void PlaySkeletonDisappear() {}     // the figure leaves, if there is one
    CLICK(OnClickReady) { VConstantWinHelper::ShowConstantWinDetailDialog(); }
};
