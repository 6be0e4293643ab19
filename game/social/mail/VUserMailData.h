// The player's mails. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VUserMailData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
