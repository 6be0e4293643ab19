// Opens and ends the periods of the invitations, counts what its tasks ask for, and pays what is left at the end.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/chests/ChestRewards.h"

class VInviteNewerLogic : public VLogicBase {
public:
    // His at once. He sees it in front of the invitations' own screens, or else when the home is calm: the answer that
    // grants it may come when he has gone on to something else.
    void Give(const ChestRewards::Items& items, const std::string& description, Callback<> seen);

private:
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
    static Routine ShowWhenItFits(ChestRewards::Items items, List<FlyingReward> rewards, std::string description,
                                  Callback<> seen);
    static bool Settle(Callback<> settled = {});  // false: not now. Calls back when nothing is owed any more
};
