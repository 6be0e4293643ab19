#include "game/tournament/leaderboards/VMainRankRewardDetailDialog.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRankRewardDetailDialog, "Main_Rank_Reward_Detail_Dialog");

static const char* titleOf(RankType type) {
    if (type == RankType::Beauty) return "TID_UI_LUXURY_RANK_REWARD_DETAIL_TITLE";
    return type == RankType::Level ? "TID_UI_LEVEL_RANK_REWARD_DETAIL_TITLE" : "TID_UI_RANK_REWARD_WEEKLY_DETAIL_TITLE";
}

void VMainRankRewardDetailDialog::Init(RankType type, int64_t selfRank) {
    VLocalizeLabel::SetText(title, titleOf(type));
    VLocalizeLabel::SetText(myRankDesc, "TID_CODE_RANK_REWARD_MY_RANK");
    RefreshSelfRank(selfRank);

    List<VRankHelper::Region> rewarded;
    for (const auto& row : VTableManager::GetRankings().entries)
        if (!VRankHelper::GetRewards(type, row).empty()) rewarded.push_back(row);
    _regions.template_ = region;
    _regions.UseTemplate = false;  // a copy of a filled row would bring its rewards along
    _regions.Display(rewarded, content, [type](auto item, const VRankHelper::Region& row, int index) {
        item->Init(type, row, index % 2 == 0);
        return true;
    });
}

void VMainRankRewardDetailDialog::RefreshSelfRank(int64_t selfRank) {
    const int last = VRankHelper::GetLastRankRegion();
    if (selfRank < 0)
        VLocalizeLabel::SetText(myRank, "TID_UI_NO_RANK");
    else
        VLocalizeLabel::SetPlainText(myRank,
                                     selfRank < last ? std::to_string(selfRank + 1) : std::to_string(last) + "+");
}
