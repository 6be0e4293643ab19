// What each order was for. The notes are part of the save, so they go where the account goes; an order that this save
// knows nothing of is noted when it is found, as things stand then.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/shop/purchase/OrderNote.h"

namespace VelSDK {
struct PendingOrder;
}

class VOrderNotes : public SaveRecord<VOrderNotes, OfPlayer> {
public:
    explicit VOrderNotes(Ref<VUserData> userData = nullptr);
    static VOrderNotes& OfPresentPlayer();

    void Add(OrderNote note);
    Ptr<const OrderNote> Find(const std::string& orderId) const;
    const OrderNote& NoteOf(const VelSDK::PendingOrder& paid);  // made now when there is none

    // The product as its window showed it, though the table has changed or lost it since. None: no table knows it.
    Row<VTableIapStore::Entry> ProductOf(const VelSDK::PendingOrder& order) const;
    Row<VTableIapStore::Entry> Bought(int id) const;  // for listeners of IAP_PurchaseSuccessFinal

    Ptr<const OrderNote> LatestOf(Row<VTableIapStore::Entry> product) const;
    Ptr<const OrderNote> BeingGranted(Row<VTableIapStore::Entry> product) const;  // none once its grant is over
    bool IsGranted(const OrderNote& note) const;
    List<OrderNote> NotGranted() const;
    bool AwaitsPayment() const;  // he may still be paying, or the store confirming it
    void BeginCheck(const VelSDK::PendingOrder& order);
    List<OrderNote> BeingChecked() const;  // the store could not tell yet whether they are paid

    // ---- when one of two saves is given up ----
    void TakeOver(const VUserData& other);      // this save owes him what he has bought in the other one
    void TakeOverOpen(const VUserData& other);  // only what he has ordered there and not got yet
    List<OrderNote> Owed() const;

private:
    Ptr<OrderNote> find(const std::string& orderId);
    Ptr<OrderNote> findNoteOf(const VelSDK::PendingOrder& order);
    Ptr<OrderNote> latest(const Function<bool(const OrderNote&)>& fits);
    void addMissing(const List<OrderNote>& notes);
    void forgetOldest();
    void forgetRows();

    SAVED(List<OrderNote>, _orders);
    NOT_SAVED(std::string, _granting);
};
