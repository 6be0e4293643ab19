// The period of the event that rewards palace levels won at the first try.
#pragma once
#include "game/activities/VBaseEventData.h"

class VFirstWinData : public SaveRecord<VFirstWinData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
};
