#include "game/activities/juice/VJuiceActiveData.h"

#include "engine/data/Codec.h"
#include "game/runtime/VGameRuntime.h"

void VJuiceActiveData::Open(int id, int juiceEntryId, bool isNew, int eventId) {
    _state = State::Open;
    _id = id;
    _recentEventId = eventId;
    if (isNew) {
        _juiceEntryId = juiceEntryId;
        Poped = false;
        _collecOrders.clear();
        _juiceResourceCount.Clear();
        AddResource("red", VGameRuntime::GameConfig()->CollectionCookingRedBeginNum);
    }
    NotifyDataChange();
}

void VJuiceActiveData::Close() {
    if (std::exchange(_state, State::Close) != State::Close) NotifyDataChange();
}

void VJuiceActiveData::AddResource(const std::string& color, int count) {
    _juiceResourceCount[color] += count;
    NotifyDataChange();
}

bool VJuiceActiveData::CollectOrder(const JuiceOrder& order, const JuiceMenu& menu) {
    if (IsCollected(order.id)) {
        Log::Error("重复的订单，ID:  {0}", order.id);
        return false;
    }
    for (auto& [color, glasses] : order.juices)
        if (ResourceCount(color) < menu.FruitsFor(order, color)) {
            Log::Error("Juice {0} dont enough create order", color);
            return false;
        }
    for (auto& [color, glasses] : order.juices) _juiceResourceCount[color] -= menu.FruitsFor(order, color);
    _collecOrders.push_back(order.id);
    NotifyDataChange();
    return true;
}
