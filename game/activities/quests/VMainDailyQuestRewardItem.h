// A plain cell for a reward, with its name if the template has a label for that.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/runtime/VComponentBase.h"

class VMainDailyQuestRewardItem : public VComponentBase {
public:
    void Init(Row<VTableItem::Entry> cfg, int num);
    void Init(const VChestRewardItem& rewardItem) { Init(rewardItem.ItemEntry, rewardItem.Count); }

private:
    NODE(Image, imgReward);
    NODE(Text, txtNum);
    OPTIONAL_NODE(Text, txtName);
};
