#include "game/tournament/UIRankData.h"

#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

UIRankItemData::UIRankItemData(std::string uid, int64_t score, int64_t rank, std::string userName, std::string fbName,
                               std::string avatarUrl, int iconId, int stepLeft, int frameId, bool hasBattlePass)
    : uid(std::move(uid)),
      score(score),
      rank(rank),
      userName(std::move(userName)),
      fbName(std::move(fbName)),
      avatarUrl(std::move(avatarUrl)),
      stepLeft(stepLeft),
      iconId(VTableManager::GetHeadSculptureByID(iconId) ? iconId : VGameTableTools::GetDefaultHeadIconId()),
      frameId(VTableManager::GetHeadFrameByID(frameId) ? frameId : VGameTableTools::GetDefaultHeadFrameId("normal")),
      hasBattlePass(hasBattlePass) {}

UIRankItemData UIRankItemData::Copy() const {
    return {uid, score, rank, userName, fbName, avatarUrl, iconId, stepLeft, frameId, hasBattlePass};
}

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
    const std::string own = VUserData::Current()->GetUserId();
    selfRank = 0;
    int64_t place = 0;
    for (auto& row : rankList) {
        row->rank = ++place;
        if (row->uid == own) selfRank = place;
    }
}
