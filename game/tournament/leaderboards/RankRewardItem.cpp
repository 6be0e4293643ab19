#include "game/tournament/leaderboards/RankRewardItem.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(RankRewardItem, "RankRewardItem");

void RankRewardItem::Init(RankType type, VRankHelper::Region row, bool isShaded) {
    const int first = row->LeftRankRegion, last = row->RightRankRegion;
    bg->SetActive(isShaded);
    place->object->SetActive(first == last);
    rank->object->SetActive(first != last);
    if (first == last)
        place->Show(first, last);
    else
        VLocalizeLabel::SetText(rank, "TID_CODE_RANK_REWARD_DETAIL_2", first, last);

    _rewards.template_ = reward;
    _rewards.Display(VRankHelper::GetRewards(type, row), grid, [](auto cell, const VRankHelper::Reward& earned, int) {
        cell->Init(earned.item, earned.count);
        return true;
    });
}
