// Opens the lucky wheel with its period, and moves its chain on when a wheel is empty.
#pragma once
#include "game/activities/EventNow.h"
#include "game/runtime/VLogicBase.h"

class VLuckyWheelLogic : public VLogicBase {
    ON(LuckyWheelEvent::CheckShouldUseNextWheel, e);

    void registerEvents() override;
    void Follow(const EventNow& now);
    void Close();
    static Ref<VGameDialogBase> PopUpOnce();
};
