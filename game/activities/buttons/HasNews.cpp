#include "game/activities/buttons/HasNews.h"

#include "game/activities/EventNow.h"

std::string HasNews::PeriodOf(const std::string& activityTag) {
    const EventNow now = EventNow::Of(activityTag);
    return now.runs ? std::to_string(now.uniqueId) : "";
}
