#include "game/ui/rewards/VCommonGetRewardFullDialog.h"

#include "game/runtime/RoutineExtensions.h"

TYPE_NAME(VCommonGetRewardFullDialog, "Common_Get_Reward_Full_Dialog");

List<VChestRewardItem> VCommonGetRewardFullDialog::MergeList(const List<VChestRewardItem>& list) {
    List<VChestRewardItem> merged;
    for (const VChestRewardItem& reward : list) {
        auto same = std::ranges::find(merged, reward.ItemEntry->Id, [](auto& r) { return r.ItemEntry->Id; });
        if (same == merged.end())
            merged.push_back({.ItemEntry = reward.ItemEntry, .Count = reward.Count});
        else
            same->Count += reward.Count;
    }
    return merged;
}

void VCommonGetRewardFullDialog::Init(const List<VChestRewardItem>& list, const std::string& slot,
                                      Callback<> callback) {
    _callback = std::move(callback);
    rewardTemplate->object->SetActive(false);
    for (const VChestRewardItem& reward : MergeList(list)) {
        Ref<VSimpleRewardItem> cell = VSimpleRewardItemExtension::Create(rewardTemplate, root);
        cell->Init(reward.ItemEntry->Id, reward.Count);
        rewardList.push_back(cell->object);
        itemList.push_back(FlyingReward::Grant(reward.ItemEntry->Id, reward.Count, slot));
    }
}

void VCommonGetRewardFullDialog::OnClickReward() {
    // The cells shrink with the dialog and end with it: their places are taken now.
    for (size_t i = 0; i < rewardList.size(); ++i) {
        if (rewardList[i])
            ClosedEvent += loose([reward = itemList[i], from = rewardList[i]->WorldPosition()] { reward.Fly(from); });
    }
    rewardList.clear();
    ClosedEvent += loose([callback = std::exchange(_callback, nullptr)] { RoutineExtensions::DoDelay(callback, 0.7); });
    OnClose();
}
