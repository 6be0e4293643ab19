// Tickets for the palace's lucky draw.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VPalaceTicketData : public SaveRecord<VPalaceTicketData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    NOT_SAVED(Signal<>, PalaceTicketChange);

    int TicketNum() const { return _ticketNum; }
    bool DecreaseTicket(int delta) { return _ticketNum >= delta && IncreaseTicket(-delta); }
    bool IncreaseTicket(int delta);

private:
    SAVED(int, _ticketNum) = 0;
};
