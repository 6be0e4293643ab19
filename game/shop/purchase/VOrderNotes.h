// What each order was for, noted when it is made. The store may confirm it days later: in another season, after a kill,
// on another phone. Nothing that was promised depends on that moment. The notes are part of the save, so they go where
// the account goes; an order that this save knows nothing of is noted when it is found, as things stand then.
#pragma once
#include <optional>
#include "game/runtime/Clocks.h"

#include "game/playerdata/PlayerRecord.h"

namespace VelSDK {
struct PendingOrder;
}

struct OrderedSavings : PlainRecord<OrderedSavings> {
    SAVED(int, bank) = 0;    // row of bank
    SAVED(int, period) = 0;  // the bank's EventUniqueId
    SAVED(int, amount) = 0;  // what it pays out
};

struct OrderedReturnPack : PlainRecord<OrderedReturnPack> {
    SAVED(int, contents) = 0;  // row of iap_store: the festival's own pack, sold under another price
    SAVED(int, period) = 0;    // of the returning house
};

struct OrderNote : PlainRecord<OrderNote> {
    static OrderNote Of(Row<VTableIapStore::Entry> product);  // as things stand now

    SAVED(std::string, id);  // a store without orders names it only when it is paid
    SAVED(std::string, product);
    SAVED(std::string, store);
    SAVED(PhoneTime, time);                             // when it was made, on the device's clock
    SAVED(bool, isOwed) = false;                        // it was granted in a save that was given up for this one
    SAVED(PhoneTime, checkedFrom);                      // when the store could not tell whether he has paid
    SAVED(std::optional<bool>, isDoubled);              // the window said that its gems count twice
    SAVED(std::optional<bool>, hasFestivalGift);        // and that the festival adds something
    SAVED(std::optional<std::string>, festival);        // that ran: its gifts come with it
    SAVED(std::optional<int>, season);                  // of the battle pass, when one was open
    SAVED(std::optional<int>, giftWheel);               // its period, when one was open: what he pays earns spins
    SAVED(std::optional<int>, recharge);                // the same of the rewards for paying
    SAVED(std::optional<OrderedSavings>, savings);      // when it buys the piggy bank
    SAVED(std::optional<OrderedReturnPack>, returned);  // when a returning house sells it
    OrderNote();
};

class VOrderNotes : public SaveRecord<VOrderNotes, OfPlayer> {
public:
    explicit VOrderNotes(Ref<VUserData> userData = nullptr);
    static VOrderNotes& OfPresentPlayer();

    void Add(OrderNote note);
    Ptr<const OrderNote> Find(const std::string& orderId) const;
    const OrderNote& NoteOf(const VelSDK::PendingOrder& paid);  // made now when there is none
    Ptr<const OrderNote> LatestOf(Row<VTableIapStore::Entry> product) const;
    Ptr<const OrderNote> BeingGranted(Row<VTableIapStore::Entry> product) const;  // until its grant is over
    bool IsGranted(const OrderNote& note) const;
    List<OrderNote> NotGranted() const;
    bool AwaitsPayment() const;  // he may still be paying, or the store confirming it
    void BeginCheck(const VelSDK::PendingOrder& order);
    List<OrderNote> BeingChecked() const;  // he is told so: what he has paid for comes by itself

    // ---- when one of two saves is given up ----
    void TakeOver(const VUserData& other);      // what was bought with that one is owed to him in this one
    void TakeOverOpen(const VUserData& other);  // only what he has ordered there and not got yet
    List<OrderNote> Owed() const;

private:
    Ptr<OrderNote> find(const std::string& orderId);
    Ptr<OrderNote> findNoteOf(const VelSDK::PendingOrder& order);
    Ptr<OrderNote> latest(const Function<bool(const OrderNote&)>& fits);
    void addMissing(const List<OrderNote>& notes);
    void forgetOldest();

    SAVED(List<OrderNote>, _orders);
    NOT_SAVED(std::string, _granting);
};
