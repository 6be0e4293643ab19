// Lists of clubs in the order of their points.
#pragma once
#include "standin/server/Boards.h"
#include "standin/server/Clubs.h"

namespace standin {
struct ClubScore {
    Club club;
    int64_t score = 0;
};

// Replies with the places that the request asks for, and with the player's own club.
void SendClubs(Exchange& exchange, const std::string& rankId, List<ClubScore> clubs);
// The rows of a club's members, the best first.
Json MembersByScore(const Club& club, const Function<int64_t(const std::string& member)>& scoreOf);
// Members may leave: a club loses none of their points. Each kind of points is kept for itself.
int64_t MostSoFar(const char* kind, const Board& board, const Club& club, int64_t now);

// ---- the contest, ClubContestPaths.cpp ----

// What a real member has sent for his club stands on a board under both their ids.
std::string IdOnBoard(const Club& club, const std::string& account);
void SendContestRanks(Exchange& exchange, const Board& board);
void LeaveContest(Exchange& exchange, const Club& club, const std::string& member);
}  // namespace standin
