// What a payment store tells the purchase server. No money is ever taken.
#pragma once
#include <optional>

#include "standin/server/Server.h"

namespace standin::Orders {
struct Order {
    std::string product, title;
    std::string state;  // "created", "paid", "done" or "cancelled"
};
std::optional<Order> Find(Server& server, const std::string& id);

// False for an order that is unknown. With seconds it also begins a subscription.
bool MarkPaid(Server& server, const std::string& id, int64_t now, int subscriptionSeconds = 0);
}  // namespace standin::Orders
