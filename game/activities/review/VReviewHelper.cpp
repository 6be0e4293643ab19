#include "game/activities/review/VReviewHelper.h"

#include "game/playerdata/VUserData.h"

Ptr<VReviewData> VReviewHelper::EventData() { return VUserData::Current()->ReviewData.get(); }
