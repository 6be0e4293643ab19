// An advert between two screens has closed, or could not be opened.
#pragma once
#include "game/events/VGameEvent.h"

namespace VelSDK::Ad {
EVENT(VAdInterClosedEvent) {
    std::string Slot, CustomParams;  // left empty
    CREATE(Slot, CustomParams);
};
}  // namespace VelSDK::Ad
