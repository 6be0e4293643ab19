// The tournament of those who have won all levels. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/playerdata/VUserData.h"
#include "game/tournament/VEliteTourData.h"

class VEliteTournamentHelper {
public:
    static inline Row<VTableAllPassTournament::Entry> entry;
    static Row<VTableAllPassTournament::Entry> EliteTourEntry() { return entry; }
    static bool IsEventRunning() { return bool(entry); }
    static Ptr<VEliteTourData> EventData() { return VUserData::Current()->EliteTourData.get(); }
    static constexpr const char* ActivityTag = "all_pass_tournament";
    static int CurrentEventId() { return 0; }
};
