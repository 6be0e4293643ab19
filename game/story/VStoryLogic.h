// The story. NOT THERE YET: none runs.
#pragma once
#include "game/runtime/VLogicBase.h"

class VStoryLogic : public VLogicBase {
public:
    static bool IsRunning() { return false; }
    static bool IsRunningOrDue() { return false; }
    bool TriggerStoryLater() const { return false; }
    bool NewRoomTriggerLater() const { return false; }
    bool TriggerDialogItemLater() const { return false; }
    bool HasLaterTriggeredFunitureStory() const { return false; }
    bool HasStoryRunning() const { return false; }
};
