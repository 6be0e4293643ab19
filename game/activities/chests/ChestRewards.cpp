#include "game/activities/chests/ChestRewards.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

ChestRewards::Items ChestRewards::Of(Row<VTableQuestActivityReward::Entry> pointChest) {
    constexpr int pairs = 6;
    Items items;
    for (int i = 0; i < pairs; ++i) {
        auto item = VTableManager::GetItemByID(pointChest->GetRewardItemByIndex(i));
        const int count = pointChest->GetRewardItemNumByIndex(i);
        if (item && count > 0) items.push_back({.ItemEntry = item, .Count = count});
    }
    return items;
}

ChestRewards::Items ChestRewards::Draw(const List<int>& chestIds) {
    Items items;
    for (int id : chestIds)
        for (const VChestRewardItem& item : VChestUtils::GenerateChestItems(id)) items.push_back(item);
    return items;
}

void ChestRewards::Report(const std::string& kind, int chestId, const Items& items) {
    Send(BiEvents::VGB_SendChestOpenBi::Create(kind, chestId, BiEvents::BiText(), VUserData::Current()->GetGems(),
                                               VChestUtils::CountsOf(items)));
}

static void add(List<FlyingReward>& rewards, const FlyingReward& reward) {
    auto same = std::ranges::find(rewards, reward.itemId, &FlyingReward::itemId);
    if (same == rewards.end())
        rewards.push_back(reward);
    else
        same->Add(reward);
}

List<FlyingReward> ChestRewards::Grant(const Items& items, const std::string& slot) {
    List<FlyingReward> rewards;
    for (const VChestRewardItem& item : items)
        add(rewards, FlyingReward::Grant(item.ItemEntry->Id, item.Count, slot, item.fromChestId));
    return rewards;
}

// A second tap on the dialog that has brought them opens nothing below it.
void ChestRewards::FlyOneByOne(const List<FlyingReward>& rewards, double secondsUntilFirst) {
    constexpr double between = 0.1;
    for (int i = 0; i < rewards.Count(); ++i) {
        auto fly = [reward = rewards[i], from = VUserDataUtils::GetAddItemPosOffset(i), screen = ProtectScreen()] {
            reward.Fly(from);
        };
        RoutineExtensions::DoDelay(loose(fly), secondsUntilFirst + between * i);
    }
}

namespace {
class KeptRewards : public Component {
public:
    List<FlyingReward> rewards;
    List<Row<VTableItem::Entry>> newLooks;

private:
    void Removed() override {
        constexpr double first = 0.1, toLand = 1.5;
        if (!VUIManager::Instance()) return;
        ChestRewards::FlyOneByOne(std::exchange(rewards, {}), first);
        if (!newLooks.empty()) VMainChangeNewAvatarDialog::ShowNewAvatarDialog(toLand, newLooks);
    }
};

bool isLook(const VChestRewardItem& item) {
    const VItemType type = VUserDataUtils::GetSubType(item.ItemEntry);
    return type == VItemType::HEAD_SCULPTURE || type == VItemType::HEAD_FRAME;
}
}  // namespace

void ChestRewards::FlyAfter(const Ref<VGameDialogBase>& dialog, const List<FlyingReward>& rewards) {
    auto kept = dialog->object->GetOrAdd<KeptRewards>();
    for (const FlyingReward& reward : rewards) add(kept->rewards, reward);
}

void ChestRewards::FlyAfterTop(const List<FlyingReward>& rewards) {
    if (VUIManager::GetDialogDepth() > 1)
        FlyAfter(VUIManager::GetTop(), rewards);
    else
        FlyOneByOne(rewards, 0);
}

void ChestRewards::GrantAndFlyAfter(const Ref<VGameDialogBase>& dialog, const Items& items, const std::string& slot) {
    FlyAfter(dialog, Grant(items, slot));
    auto kept = dialog->object->Get<KeptRewards>();
    for (const VChestRewardItem& item : items)
        if (isLook(item) && !kept->newLooks.Contains(item.ItemEntry)) kept->newLooks.push_back(item.ItemEntry);
}

void ChestRewards::LandAtOnce(const Ref<VGameDialogBase>& dialog) {
    if (auto kept = dialog->object->Get<KeptRewards>()) kept->rewards.clear();
}

void ChestRewards::FillCells(const Items& items, const Ref<VSimpleRewardItem>& cellTemplate,
                             const Ref<SceneObject>& parent) {
    for (const VChestRewardItem& item : items)
        VSimpleRewardItemExtension::Create(cellTemplate, parent)->Init(item.ItemEntry->Id, item.Count);
}
