// The monthly sign-in. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VMonthlySignInData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
