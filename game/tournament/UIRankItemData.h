// One row of a ranking, as it is shown.
#pragma once
#include <cstdint>
#include <string>

class UIRankItemData {
public:
    // Pictures that no table knows become the usual ones.
    UIRankItemData(std::string uid, int64_t score, int64_t rank, std::string userName = {}, std::string fbName = {},
                   std::string avatarUrl = {}, int iconId = -1, int stepLeft = -1, int frameId = -1,
                   bool hasBattlePass = false);
    UIRankItemData Copy() const;  // without outRank and joinOrder; nobody calls this yet

    std::string uid;
    int64_t score = 0;
    int64_t rank = 0;  // from 0 as the server sends it; a tournament counts its rows anew, from 1
    std::string userName, fbName, avatarUrl;
    int stepLeft = -1;     // of the weekly challenge
    bool outRank = false;  // the player's own row, added below a leaderboard that he is not on
    int iconId = -1, frameId = -1;
    int64_t joinOrder = 0;  // from 1; 0: not known
    bool hasBattlePass = false;
};
