// All that the player receives, a cell for each item. It is granted when the dialog opens, and flies from the cells to
// the counters when it is gone. Features derive their own; their templates are like "Common_Get_Reward_Full_Dialog".
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VCommonGetRewardFullDialog : public VGameDialogBase {
public:
    // Calls back 0.7 s after it is gone, while the icons are still flying.
    virtual void Init(const List<VChestRewardItem>& list, const std::string& slot, Callback<> callback);
    static List<VChestRewardItem> MergeList(const List<VChestRewardItem>& list);  // one for each item
    CLICK(OnClickReward);

protected:
    void DropCallback() { _callback = nullptr; }
    NODE(SceneObject, root);
    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(Text, desc);
    List<FlyingReward> itemList;
    List<Ref<SceneObject>> rewardList;  // their cells

private:
    Callback<> _callback;
};
