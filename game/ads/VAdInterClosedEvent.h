// An advert between two screens has closed. NOT THERE YET: nobody sends it.
#pragma once
#include "game/events/VGameEvent.h"

namespace VelSDK::Ad {
EVENT(VAdInterClosedEvent) {
    std::string Slot, CustomParams;
    CREATE(Slot, CustomParams);
};
}  // namespace VelSDK::Ad
