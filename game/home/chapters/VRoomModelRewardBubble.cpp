#include "game/home/chapters/VRoomModelRewardBubble.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Scene.h"

TYPE_NAME(VRoomModelRewardBubble, "VRoomModelRewardBubble");

void VRoomModelRewardBubble::InitReward(const List<VChestRewardItem>& rewardList) {
    RewardItemList.clear();
    GameUtils::RemoveAllChildren(RewardItemRoot);
    for (const VChestRewardItem& reward : rewardList) {
        const bool isPortrait = VUserDataUtils::GetSubType(reward.ItemEntry) == VItemType::HEAD_SCULPTURE;
        RewardItemList.push_back(
            VSimpleRewardItemExtension::Create(isPortrait ? AvatarTemplate : RewardItemTemplate, RewardItemRoot));
        RewardItemList.back()->Init(reward.ItemEntry->Id, reward.Count);
    }
    RewardItemTemplate->object->SetActive(false);
    AvatarTemplate->object->SetActive(false);
    _rewardCount = rewardList.Count();
}

void VRoomModelRewardBubble::ResizeLayout() {
    auto layout = RewardLayout ? RewardLayout->Get<LayoutGroup>() : nullptr;
    if (!layout) return;
    const float padding = _rewardCount == 1 ? 110 : _rewardCount == 2 ? 60 : 20;
    layout->padding.x = padding;
}
