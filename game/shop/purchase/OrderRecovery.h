// Finds the orders that were paid and never granted. The server lists them for the account that asks, the channel's SDK
// for the phone. They are asked for whenever somebody has logged in, and while a payment has no answer also at each
// return to the game and some time after its silence.
#pragma once
#include "game/shop/purchase/StoreTypes.h"

namespace VelSDK {
class OrderRecovery : public Component {
public:
    using Orders = List<PendingOrder>;
    Signal<const Orders&> Found;

    // ---- what it is told ----
    void LoggedIn();
    void Returned();
    void Unanswered(const std::string& orderId);  // nobody knows whether it was paid

    bool HasAnswer() const { return _hasAnswer; }  // some list has come, be it empty
    void AskServer(Callback<std::optional<Orders>> told);

private:
    void Wake() override;
    Routine AskUntilAnswered();
    Routine AskAfterSilence();
    void AskOnce();
    void Take(const Orders& orders);
    void OnReceiptsOfPhone(const std::string& storeName, VPayResult code, const std::string& data);

    std::string _account;  // that the phone's receipts were asked for
    Set<std::string> _unanswered;
    bool _hasAnswer = false;
    RoutineHandle _asking, _askingAgain;
};
}  // namespace VelSDK
