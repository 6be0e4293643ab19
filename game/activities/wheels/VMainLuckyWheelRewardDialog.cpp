#include "game/activities/wheels/VMainLuckyWheelRewardDialog.h"

#include "game/events/Ask.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainLuckyWheelRewardDialog, "Main_Lucky_Wheel_Reward_Dialog");

void VMainLuckyWheelRewardDialog::Init(const FlyingReward& reward) {
    _reward = reward;
    rewardItem->Init(reward.itemId, reward.count);
}

// In the room on screen it is set up at once, if its place is his; elsewhere it waits among his furniture.
static void showInRoom(int furnitureId) {
    int look = -1;
    auto group = VGameTableTools::GetFurnitureGroupByFurId(furnitureId, look);
    auto view = group ? Ask<GameEvents::GetFurnitureGroupView, Ref<VFurnitureGroupView>>(group->Id) : nullptr;
    if (view && view->GetData()->decorated())
        Send(GameEvents::RVFurnitureWatchSuccessByNotWaitting::Create(view, look, false));
}

void VMainLuckyWheelRewardDialog::OnClose() {
    if (!_reward) return CloseDialog();
    const FlyingReward reward = *std::exchange(_reward, {});
    if (reward.type != VItemType::FURNITURE) {
        reward.Fly(rewardItem->object->WorldPosition());
        return CloseDialog();
    }
    constexpr const char* FESTIVAL_OFFER = "Main_Festival_Get_fur_Dialog";
    popDialogNeedUpdateAllRoomUis = false;
    if (auto offer = VUIManager::FindDialogByName(FESTIVAL_OFFER)) {
        offer->popDialogNeedUpdateAllRoomUis = false;
        offer->CloseDialog();
    }
    auto item = VTableManager::GetItemByID(reward.itemId);
    ClosedEvent += loose([furniture = GameUtils::TryToConvertStringToInt(item->TypeParam)] { showInRoom(furniture); });
    CloseDialog();
}
