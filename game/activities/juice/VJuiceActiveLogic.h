// Opens and closes the juice station, takes in the fruits of won levels, and makes orders: what they reach is paid at
// once.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/IEventHandle.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VJuiceActiveLogic : public VLogicBase, public IEventHandle {
public:
    std::string ActivityTag() const override { return VJuiceActiveHelper::ActivityTag; }
    bool IsEventRunning() const override { return VJuiceActiveHelper::IsJuiceOpen(); }
    int CurrentEventId() const override { return VJuiceActiveHelper::JuiceActiveData().RecentEventId(); }

    // What the last order has reached: granted, and to be shown by the station.
    ChestRewards::Items TakeReachedRewards() { return std::exchange(_reached, {}); }

private:
    void registerEvents() override;
    void SerializeJuiceActiveTable();  // reads the menu of the player's period
    void Follow(const EventNow& now);
    void Open(const EventNow& now, bool isNew);
    void Close();

    ON(JuiceActiveEvent::AddJuiceElement, e);
    ON(JuiceActiveEvent::CollectOrder, e);
    void PayReached(int scoreBefore);
    static void Report(const JuiceOrder& order);

    static Ref<VGameDialogBase> OfferFirstOrder();
    static Ref<VGameDialogBase> OfferPointTip();

    PerPlayer<ChestRewards::Items> _reached;
};
