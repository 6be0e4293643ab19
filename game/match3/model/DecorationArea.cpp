#include "game/match3/model/DecorationArea.h"

namespace VMatch3 {
bool DecorationArea::IncreaseTarget(VDecorationAreaTarget target) {
    for (DecorationAreaTarget& t : targets) {
        if (t.name != target || t.IsFinished()) continue;
        ++t.count;
        return true;
    }
    return false;
}

DecorationArea DecorationArea::Clone() const {
    DecorationArea copy = *this;
    copy.isInDelaySegment = false;
    return copy;
}

std::string DecorationArea::ToString() const {
    return Format("isFinishedByLogic:{0}, isFinished:{1}", isFinishedByLogic, IsFinished());
}
}  // namespace VMatch3
