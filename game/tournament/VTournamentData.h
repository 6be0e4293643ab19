// The tournament. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VTournamentData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int score = 0;
};
