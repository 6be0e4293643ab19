// Lists of clubs in the order of their points.
#pragma once
#include "standin/server/Boards.h"
#include "standin/server/Clubs.h"

namespace standin {
struct ClubScore {
    Club club;
    int64_t score = 0;
};

// What the request asks for of them, and where the player's own stands.
void SendClubs(Exchange& exchange, const std::string& rankId, List<ClubScore> clubs);
void SendContestRanks(Exchange& exchange, const Board& board);
}  // namespace standin
