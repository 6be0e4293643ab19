// What an order is for, noted when it is made. The store may confirm it days later: in another season, after a kill, on
// another phone, under other tables. Nothing that was promised depends on that moment.
#pragma once
#include <optional>

#include "game/runtime/Clocks.h"
#include "game/tables/KeptRow.h"
#include "game/tables/defs/VTableChest.h"
#include "game/tables/defs/VTableFestival.h"
#include "game/tables/defs/VTableIapStore.h"
#include "game/tables/defs/VTableItem.h"

struct OrderedSavings : PlainRecord<OrderedSavings> {
    SAVED(int, bank) = 0;      // row of bank
    SAVED(int, period) = 0;    // the bank's EventUniqueId
    SAVED(int, amount) = 0;    // what it pays out
    SAVED(int, currency) = 0;  // item; 0 in old notes
};

struct OrderedReturnPack : PlainRecord<OrderedReturnPack> {
    SAVED(int, contents) = 0;  // row of iap_store: the festival's own pack, sold under another price
    SAVED(int, period) = 0;    // of the returning house
};

// What its window said, as the tables had it.
struct OrderedRows : PlainRecord<OrderedRows> {
    SAVED(KeptRow, product);
    SAVED(std::optional<KeptRow>, contents);  // another product, when a returning house sells it
    SAVED(std::optional<KeptRow>, item);      // when it stands for several pieces of furniture
    SAVED(std::optional<KeptRow>, chest);
    SAVED(std::optional<KeptRow>, box);       // the chest of a festival's package
    SAVED(std::optional<KeptRow>, festival);  // when it adds a gift
    OrderedRows();
};

struct OrderNote : PlainRecord<OrderNote> {
    using Product = Row<VTableIapStore::Entry>;
    using Chest = Row<VTableChest::Entry>;
    // As things stand now. `contents` as in a ProductOffer.
    static OrderNote Of(Product product, Product contents = nullptr);

    // ---- what it brings: as it was promised, else as the tables have it now ----
    Product Ordered() const;  // none: no table knows the product
    bool IsFor(const std::string& productId) const;
    Product Contents() const;  // what was ordered, or what a returning house sells at its price
    Row<VTableItem::Entry> Item(int id) const;
    Chest ChestOfProduct() const;                        // may be none
    Chest Box() const;                                   // the chest of a festival's package without gems of its own
    Row<VTableFestival::Entry> RunningFestival() const;  // the one at the time of the order, else the present one
    bool OpensOvertime() const;                          // it is the pass for a festival's days after its end

    SAVED(std::string, id);  // a store without orders names it only when it is paid
    SAVED(std::string, product);
    SAVED(std::string, store);
    SAVED(PhoneTime, time);                             // when it was made, on the device's clock
    SAVED(bool, isOwed) = false;                        // it was granted in a save that was given up for this one
    SAVED(PhoneTime, checkedFrom);                      // when the store could not tell whether he has paid
    SAVED(std::optional<bool>, isDoubled);              // the window said that its gems count twice
    SAVED(std::optional<bool>, hasFestivalGift);        // the window said that the festival adds something
    SAVED(std::optional<std::string>, festival);        // the one that ran: its gifts come with the order
    SAVED(std::optional<bool>, opensOvertime);          // it is the pass for a festival's overtime
    SAVED(std::optional<int>, season);                  // of the battle pass, when one was open
    SAVED(std::optional<int>, giftWheel);               // the gift wheel's period, if open: what he pays earns spins
    SAVED(std::optional<int>, recharge);                // the period of the rewards for paying, when one was open
    SAVED(std::optional<OrderedSavings>, savings);      // when it buys the piggy bank
    SAVED(std::optional<OrderedReturnPack>, returned);  // when a returning house sells it
    SAVED(std::optional<OrderedRows>, rows);            // until they are not needed any more
    OrderNote();
};
