// Leaves out the second tap of a hasty finger, which would close the panel that the first has opened.
#pragma once
#include "game/room/VFurnitureGroupView.h"

class GroupTaps {
public:
    bool Accepts(const VFurnitureGroupView& tapped) {
        constexpr double DOUBLE_TAP = 200;  // milliseconds
        const double now = static_cast<double>(Clock::Utc().Milliseconds());
        if (std::abs(now - _lastTimeSelectFurniture) < DOUBLE_TAP) return false;
        _lastTimeSelectFurniture = now;
        Log::Info("select group: {0}, {1}", tapped.groupEntry()->PositionParam, now);
        return true;
    }

private:
    double _lastTimeSelectFurniture = 0;
};
