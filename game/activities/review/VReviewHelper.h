// What others ask about the year in review.
#pragma once
#include "game/activities/review/VReviewData.h"

class VReviewHelper {
public:
    static constexpr const char* ActivityTag = "review";
    static VReviewData& EventData();
    static Row<VTableEvent::Entry> CurrentEventCfg();
    static std::string BundleName();
    static bool IsEventRunning() { return EventData().State() == EventState::Open; }
    static bool IsEventWait() { return EventData().State() == EventState::Wait; }
};
