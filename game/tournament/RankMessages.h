// A leaderboard as the server tells it. Places count from 0.
#pragma once
#include "engine/data/Record.h"

namespace VJson {
struct RankItemData {
    std::string uid;
    int64_t score = 0, rank = 0, join_order = 0;
};

struct RankData {
    std::string rankId, rankSubId;
    int64_t selfRank = 0;                         // below 0: the player is not on it
    int64_t rankOpenTime = 0, rankCloseTime = 0;  // seconds since 1970
    std::optional<List<RankItemData>> rankList;
    void FromJson(const Json& from);
};

struct RankInfo {
    std::string rankId, period;
    bool open = false;
    int64_t openTime = 0, stopTime = 0;  // seconds since 1970
    void FromJson(const Json& from);
};
}  // namespace VJson
