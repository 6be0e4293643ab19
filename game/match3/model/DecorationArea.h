#pragma once
#include "engine/core/List.h"
#include "game/match3/model/BoardEnumsFwd.h"
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
struct DecorationAreaTarget {
    VDecorationAreaTarget name{};
    int needCount = 0, count = 0;
    bool IsFinished() const { return count >= needCount; }
};

// A part of the page that counts as outside the board until its targets are met and it has been cleared.
struct DecorationArea {
    int index = 0, width = 2, height = 2;
    VCoordinate leftBottom;
    bool isFinishedByLogic = false;  // it has been cleared
    bool isInDelaySegment = false;   // its targets are met, and it will be cleared in a moment
    std::array<DecorationAreaTarget, 2> targets;

    bool IsInDecorateArea(VCoordinate co) const { return (co - leftBottom).IsInBox(width, height); }
    bool IsFinished() const { return targets[0].IsFinished() && targets[1].IsFinished(); }
    bool IncreaseTarget(VDecorationAreaTarget target);  // false when no entry needs it
    DecorationArea Clone() const;                       // `isInDelaySegment` stays behind
    std::string ToString() const;
};
}  // namespace VMatch3
