// Opens and ends the periods of the invitations, counts what its tasks ask for, and pays what is left at the end.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/playerdata/AnotherPlayer.h"

class VInviteNewerLogic : public VLogicBase {
public:
    // Grants the items at once. The player sees them in front of the invitations' own screens, or else when the queue
    // of dialogs comes to them: the server may answer when he has gone on to something else.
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

    struct Gift {
        ChestRewards::Items items;
        std::string description;
        Callback<> seen;
    };
    Routine ShowWhenItFits(Gift gift, List<FlyingReward> rewards);
    static Ref<VGameDialogBase> Show(const Gift& gift);
    Ref<VGameDialogBase> OfferGift();
    // Asks for all that is owed, but not during a level or another claim. Calls back when that is paid, or refused for
    // good.
    static void Settle(Callback<> settled = {});

    PerPlayer<List<Gift>> _gifts;  // granted, but not shown to him yet
};
