// Finds the orders that were paid and never granted. The server lists them for the account that asks, the channel's SDK
// for the phone, which knows who has ordered what, and the save knows what another one had that was given up for it.
// All are asked for whenever somebody has logged in; while he may be paying, in this run or an earlier one, also some
// time later and at each return.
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

    std::string _account;             // that the phone's receipts were asked for
    Set<std::string> _paidByAnother;  // products among these
    bool _hasAnswer = false;
    RoutineHandle _asking, _askingLater, _owed;
};
}  // namespace VelSDK
