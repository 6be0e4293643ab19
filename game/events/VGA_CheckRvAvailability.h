#pragma once
#include "game/ads/AdTypes.h"
#include "game/events/VGameEvent.h"

namespace GameEvents {
EVENT(VGA_CheckRvAvailability) {
    VRvType rvType{};
    Callback<bool> handleAvailability;
    CREATE(rvType, handleAvailability);
};
}  // namespace GameEvents
