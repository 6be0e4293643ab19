// Who comes back after some days is welcomed, with a gift and an event of his own.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/runtime/VTimerManager.h"

class VGameDialogBase;

class VPlayerBackLogic : public VLogicBase {
    void registerEvents() override;
    ON(GameEvents::LoginFinished);
    ON(GameEvents::GetRegressReward, e);
    static void RecognizeRegressUser();
    static Ref<VGameDialogBase> PopRegress();
    VelSDK::LoopedCallback _noting;  // when he was last here
};
