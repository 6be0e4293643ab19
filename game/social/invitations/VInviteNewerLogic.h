// Opens and ends the periods of the invitations, counts what its tasks ask for, and pays what is left at the end.
#pragma once
#include "game/activities/EventNow.h"

class VInviteNewerLogic : public VLogicBase {
    void registerEvents() override;
    ON(GameEvents::GameToHome);
    ON(GameEvents::LoginFinished);
    ON(GameEvents::RoomDecoratedMark, e);
    ON(GameEvents::NormalDayRefresh);
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);
    ON(GameEvents::AddNewInviteTaskProgress, e);

    void Follow(const EventNow& now);
    void Open(const EventNow& now, bool isNew);
    static void CheckVeteran();
    static bool Settle(Callback<> settled = {});  // false: not now
};
