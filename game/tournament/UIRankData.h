// A ranking, as it is shown.
#pragma once
#include "game/tournament/UIRankItemData.h"

class UIRankData {
public:
    using Rows = List<Shared<UIRankItemData>>;
    static constexpr double PATIENCE = 30;  // so many seconds the server's answer is awaited

    UIRankData(std::string rankId, std::string rankSubId, int64_t selfRank, Rows rankList, int64_t rankOpenTime,
               int64_t rankCloseTime);
    int64_t GetRankScore(const std::string& uid) const;  // 0 when he is not on it
    void FixToSubRank(const List<std::string>& uids);    // only these are left, counted from 1
    void CountAnew();                                    // from 1, in the order in which they stand

    std::string rankId, rankSubId;
    // From 0, and below that not ranked; once the rows were counted anew from 1, and 0 for not ranked.
    int64_t selfRank = 0;
    int64_t rankOpenTime = 0, rankCloseTime = 0;  // seconds since 1970; the first also seeds the robots
    Rows rankList;
};
