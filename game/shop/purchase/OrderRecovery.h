// Finds the orders that were paid and never granted, in three lists: the server's, for the account that asks; the
// channel SDK's, for all accounts on the phone; and the save's, of what was bought in another save that was given up
// for this one. All are asked for after each login; while the player may be paying, also some time later and at each
// return.
#pragma once
#include "game/shop/purchase/StoreTypes.h"

namespace VelSDK {
class OrderRecovery : public Component {
public:
    using Orders = List<PendingOrder>;
    Signal<const Orders&> Found;

    // ---- what it is told ----
    void Ordered(const PendingOrder& order);
    void LoggedIn();
    void Returned();
    void Unanswered();  // nobody knows whether an order was paid
    void ReportedFromEarlierRun();

    bool HasAnswer() const { return _hasAnswer; }  // some list has come, be it empty
    void AskServer(Callback<std::optional<Orders>> told);

private:
    void Wake() override;
    Routine AskUntilAnswered();
    Routine AskLater();
    Routine FindOwed();
    void AskOnce();
    void Take(const Orders& orders);
    void OnReceiptsOfPhone(const std::string& storeName, VPayResult code, const std::string& data);

    std::string _account;             // for which the phone's receipts were asked for
    Set<std::string> _paidByAnother;  // products that another account on this phone has paid for
    bool _hasAnswer = false;
    RoutineHandle _asking, _askingLater, _owed;
};
}  // namespace VelSDK
