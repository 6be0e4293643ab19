// Who comes back after some days is welcomed, with a gift and an event of his own.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/runtime/VTimerManager.h"

class VGameDialogBase;

class VPlayerBackLogic : public VLogicBase {
public:
    static constexpr const char* KEY_DEBUG_IS_BACK = "debug.regress.user";  // 1: every login counts as a return

private:
    void registerEvents() override;
    ON(GameEvents::LoginFinished);
    ON(GameEvents::GetRegressReward, e);
    static void RecognizeRegressUser();
    static Ref<VGameDialogBase> PopRegress();
    VelSDK::LoopedCallback _noting;  // when he was last here
};
