// The rules of the three leaderboards: most furniture, highest level, best weekly challenge.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableRankings.h"
#include "game/tournament/TournamentTypes.h"
#include "game/tournament/UIRankData.h"

class VRankHelper {
public:
    static constexpr const char* RANK_ID_BEAUTY = "luxury";
    static constexpr const char* RANK_ID_LEVEL = "level";
    static constexpr const char* RANK_ID_CHALLENGE = "ch_stage";
    static constexpr int64_t RANK_OF_NOBODY = 1000001;  // of the player's own row below a board that he is not on
    static std::string GetRankIdByType(RankType type);

    // A higher stage counts more, up to the 15th; those beyond count as that one. Within a stage it is better to have
    // used fewer moves.
    static int64_t GetChallengeRankScore(int stage, int usedStep);
    struct ChallengeResult {
        int stage = 0, usedStep = 0;
    };
    static ChallengeResult ParseChallengeRankScore(int64_t score);
    static int64_t GetOwnScore(RankType type);

    // ---- the table of rewards ----
    using Region = Row<VTableRankings::Entry>;  // places that earn the same
    static int GetMaxRankRegion();              // so many places are shown
    static int GetLastRankRegion();             // places beyond this one are written as "50+"
    struct Reward {
        int item = 0, count = 0;
    };
    static List<Reward> GetRewards(RankType type, Region region);

    // For a player who is not on the board: adds his row and answers its rank. While the challenge is closed it has no
    // such row; then only the places that are shown stay, and the answer is below 0.
    static int64_t AppendSelf(RankType type, UIRankData::Rows& rows);
};
