#include "engine/core/Callback.h"

#include <algorithm>

int SignalBase::add(engine::RefBase owner, engine::Held call) {
    auto next =
        listeners_ ? std::make_shared<std::vector<Listener>>(*listeners_) : std::make_shared<std::vector<Listener>>();
    std::erase_if(*next, [](const Listener& l) { return !l.owner.empty() && !l.owner.alive(); });
    next->push_back({++lastId_, owner, std::move(call)});
    listeners_ = std::move(next);
    return lastId_;
}

void SignalBase::operator-=(int id) {
    if (!listeners_) return;
    auto next = std::make_shared<std::vector<Listener>>(*listeners_);
    std::erase_if(*next, [=](const Listener& l) { return l.id == id; });
    listeners_ = std::move(next);
}

bool SignalBase::present(const Listener& l) const {
    if (!l.owner.empty() && !l.owner.alive()) return false;
    return listeners_ && std::any_of(listeners_->begin(), listeners_->end(), [&](auto& now) { return now.id == l.id; });
}
