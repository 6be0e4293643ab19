// The snack bar. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VSnackBarEventData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
