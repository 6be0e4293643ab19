#include "game/tournament/UIRankData.h"

#include "game/playerdata/VUserData.h"

UIRankData::UIRankData(std::string rankId, std::string rankSubId, int64_t selfRank, Rows rankList, int64_t rankOpenTime,
                       int64_t rankCloseTime)
    : rankId(std::move(rankId)),
      rankSubId(std::move(rankSubId)),
      selfRank(selfRank),
      rankOpenTime(rankOpenTime),
      rankCloseTime(rankCloseTime),
      rankList(std::move(rankList)) {}

int64_t UIRankData::GetRankScore(const std::string& uid) const {
    auto row = std::ranges::find(rankList, uid, [](auto& each) { return each->uid; });
    return row == rankList.end() ? 0 : (*row)->score;
}

void UIRankData::FixToSubRank(const List<std::string>& uids) {
    std::erase_if(rankList, [&](auto& row) { return !uids.Contains(row->uid); });
    std::ranges::stable_sort(rankList, {}, [](auto& row) { return row->rank; });
    CountAnew();
}

void UIRankData::CountAnew() {
    const std::string own = VUserData::Current()->GetUserId();
    selfRank = 0;
    int64_t place = 0;
    for (auto& row : rankList) {
        row->rank = ++place;
        if (row->uid == own) selfRank = place;
    }
}
