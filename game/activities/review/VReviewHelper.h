// What others ask about the year in review.
#pragma once
#include "game/activities/PeriodOfPlayer.h"
#include "game/activities/review/VReviewData.h"

class VReviewHelper : public PeriodOfPlayer<VReviewHelper> {
public:
    static constexpr const char* ActivityTag = "review";
    static Ptr<VReviewData> EventData();
    static bool IsEventWait() { return EventData()->State() == EventState::Wait; }
};
