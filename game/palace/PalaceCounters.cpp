#include "engine/data/Codec.h"
#include "game/palace/VPalaceStarData.h"
#include "game/palace/VPalaceTicketData.h"

bool VPalaceTicketData::IncreaseTicket(int delta) {
    _ticketNum = std::max(0, LimitedSum(_ticketNum, delta));
    NotifyDataChange();
    PalaceTicketChange();
    return true;
}

bool VPalaceStarData::IncreaseStar(int delta) {
    _starNum = std::max(0, LimitedSum(_starNum, delta));
    _obtained |= _starNum > 0;
    NotifyDataChange();
    PalaceStarChange();
    return true;
}
