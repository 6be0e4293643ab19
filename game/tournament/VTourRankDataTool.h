// Fills a tournament's list with robots, whose scores grow as if they played, and with others who have yet to begin.
// The same list always gets the same ones.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/tournament/UIRankData.h"

class VTourRankDataTool {
public:
    using Tournament = Row<VTableTournament::Entry>;

    struct Rules {
        int64_t now = 0;         // seconds since 1970; nobody scores after the end
        int64_t offsetTime = 0;  // of the clock, when the player came to this list
        // A robot that has more points than this does not pass this player.
        struct Limit {
            int64_t points = 0, playerScore = 0;
        };
        std::optional<Limit> limit{};
    };
    static void FillRankListWithRobot(UIRankData& list, Tournament row, const Rules& rules);

    // In a race one meets those who came at the same time: only they are left in the list.
    static void FixRaceTour(UIRankData& list, Tournament row);

private:
    static void GenerateRobot(UIRankData& list, List<std::string>& playerNames, Tournament row, const Rules& rules);
    static void GenerateFakePlayer(UIRankData& list, List<std::string>& playerNames, Tournament row);
};
