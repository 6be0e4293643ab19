#pragma once
#include "game/match3/model/VDirection.h"

namespace VMatch3 {
// By how many degrees a picture that is drawn for pieces falling down is turned where they fall in another direction.
inline float TurnOfFall(VDirection direction) {
    switch (direction) {
        case VDirection::LEFT: return -90;
        case VDirection::TOP: return 180;
        case VDirection::RIGHT: return 90;
        default: return 0;
    }
}
}  // namespace VMatch3
