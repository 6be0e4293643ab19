// For whoever shows a day or a period: it has turned, and all rules have moved on.
#pragma once
#include "game/events/VGameEvent.h"

namespace GameEvents {
EVENT(ShowNewDay){};
EVENT(ShowNewPeriod) {
    std::string activityTag;
    CREATE(activityTag);
};
}  // namespace GameEvents
