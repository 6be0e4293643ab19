// The way to the next chest of the event that wants levels won, beside a level's dialogs. NOT THERE YET: its contents.
#pragma once
#include "game/runtime/VComponentBase.h"

class VBeatLevelChestNode : public VComponentBase {
public:
    void PlayAppear() {}
    void PlayDisappear() {}
    void HideStuff() {}
    void SetBeforeProcess(bool /*isFirstPass*/) {}
    bool SyncProcess(bool /*isFirstPass*/) { return false; }  // whether a reward is due
};
