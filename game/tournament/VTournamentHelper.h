// The tournament. NOT THERE YET: closed, unless a test names what scores in it.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/tables/VTableManager.h"

class VTournamentHelper {
public:
    static inline std::string target;
    static VPeriodState TournamentState() { return target.empty() ? VPeriodState::CLOSE : VPeriodState::OPEN; }
    static std::string TournamentTarget() { return target; }
    static bool IsCommon() { return true; }
    static inline Row<VTableTournament::Entry> entry;
    static Row<VTableTournament::Entry> GetTournamentTableEntry() { return entry; }
    static void UpdateChangeScore(int /*score*/) {}
    static std::string GetTournamentBundlePath() { return {}; }
    static bool IsSettlementNotCompleted() { return false; }
    static bool IsEndShowRank() { return false; }
};
