#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VShareData : public SaveRecord<VShareData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    // When he was last offered to share a streak.
    SAVED_AS("_lastWinShareTime", Tracked<PhoneTime>, lastWinShareTime) { _userData };
};
