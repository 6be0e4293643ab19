// The win streak in the dialogs before a level. NOT THERE YET: its kinds and their contents.
#pragma once
#include "game/runtime/VComponentBase.h"

class VM3ConstantWinBaseContainer : public VComponentBase {
public:
    virtual void Init() {}
    virtual void InitUi(bool /*isRestart*/) {}  // of the kinds that a loss only reduces
    virtual void PlaySkeletonDisappear() {}     // of the kind with figures
};
