// The club that the player is in. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VBrandData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    std::string GuildId;
    int LogoId = -1;
};
