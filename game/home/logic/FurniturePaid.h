#pragma once
#include "game/events/VGameEvent.h"

namespace GameEvents {
// In the frame that takes the money: what comes with the furniture is his too. BuyFurnitureGroupSuccess and
// BuyFurnitureSuccess follow when the price has landed on it.
EVENT(FurniturePaid) {
    int groupId{}, look{};  // its index; WholeGroup: he has bought the group
    static constexpr int WholeGroup = -1;
    CREATE(groupId, look);
};
}  // namespace GameEvents
