#pragma once
#include "game/playerdata/PlayerRecord.h"

class VShareData : public SaveRecord<VShareData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    SAVED_AS("_lastWinShareTime", Tracked<int>, lastWinShareTime) { _userData };  // a streak was offered by itself
};
