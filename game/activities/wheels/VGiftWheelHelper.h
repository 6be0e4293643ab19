// The wheel that purchases turn. NOT THERE YET: closed, unless a test says otherwise.
#pragma once
#include "game/activities/ActivityTypes.h"

class VGiftWheelHelper {
public:
    static inline auto state = VGiftWheelState::CLOSE;
    static VGiftWheelState State() { return state; }
};
