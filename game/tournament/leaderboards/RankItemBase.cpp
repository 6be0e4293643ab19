#include "game/tournament/leaderboards/RankItemBase.h"

#include "game/playerdata/VUserData.h"
#include "game/tournament/leaderboards/VRankHelper.h"

TYPE_NAME(RankItemBase, "RankItemBase");

void RankItemBase::SetItemData(int index, Shared<UIRankItemData> data) {
    if (!data) return;
    BaseRankItemComponent::SetItemData(index, data);
    place->Show(data->rank + 1, VRankHelper::GetLastRankRegion());
    player->Show(*data);
    selfBg->SetActive(data->uid == VUserData::Current()->GetUserId());
    score->text = std::to_string(data->score);
}
