// Friends. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VUserFriendData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool ClaimedEnergy = false;
};
