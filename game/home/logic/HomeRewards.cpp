// The chests on a room's way, and rewards of other features that fly to their counters in the home.
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/quests/VMainDailyQestNotificationDialog.h"
#include "game/home/logic/ProtectScreen.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/palace/dialogs/VMainPalaceRoomDialog.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/room/dialogs/VMainFurnitrueRateRewardDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/VMainGiftDialog.h"
#include "game/story/VStoryLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using namespace GameEvents;

namespace {
using Tools = VGameTableTools;

bool isRoomOnTop() {
    return VUIManager::GetTop().as<VMainDialog>() || VUIManager::GetTop().as<VMainPalaceRoomDialog>();
}

bool isStoryInTheWay() {
    auto story = VGameRuntime::GetLogic<VStoryLogic>();
    if (!story) return false;
    Log::Info("FurDecoPanelClosed HasStoryRunning:{0} TriggerStoryLater:{1} TriggerDialogItemLater:{2}",
              story->HasStoryRunning(), story->TriggerStoryLater(), story->TriggerDialogItemLater());
    return story->HasStoryRunning() || story->TriggerStoryLater() || story->TriggerDialogItemLater();
}

bool hasReachedChest(const Ref<VRoomData>& room) {
    const int index = Tools::GetRoomProgressIndex(room.get());
    return index >= 0 && room->entry()->GetProgressChestByIndex(index) > 0;
}

// A room that is complete has a show of its own.
bool isStepOnTheWay(const VRoomData& room, const Ref<VFurnitureGroupData>& group) {
    if (room.IsOfType(Tools::ROOM_TYPE_FESTIVAL)) {
        Log::Info("FurDecoPanelClosed  festival IsFestivalRoomReserve:{0}", room.IsFurnitureOwnedCountEnough());
        if (room.IsFurnitureOwnedCountEnough()) return false;
    } else {
        Log::Info("FurDecoPanelClosed not festival AllDecoratedAndSelectId:{0}", room.AllDecoratedAndSelectId());
        if (room.AllDecoratedAndSelectId()) return false;
    }
    if (!group || Tools::CheckConditionRoomFurGroup(group->entry(), room.entry())) return true;
    Log::Info("FurDecoPanelClosed furGroupId:{0}  showType:{1} priceType:{2} 不符合房间家具计数条件", group->id(),
              group->entry()->ShowType, group->entry()->PriceType);
    return false;
}

void showProgress(const Ref<VFurnitureGroupData>& group) {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    auto dialog = VUIManager::PushDialog<VMainFurnitrueRateRewardDialog>("Main_Furnitrue_Rate_Reward_Dialog");
    dialog->Init(nullptr, group);
    Log::Info("FurDecoPanelClosed show");
    if (room->IsOfType(Tools::ROOM_TYPE_FESTIVAL))
        dialog->ClosedEvent += loose([roomId = room->id()] { Send(FestivalTryShowNewUnlock::Create(roomId)); });
}

// Not with tweens: entering a room kills those, and the counters would wait for ever.
Routine flyOneByOne(List<FlyingReward> rewards) {
    co_await Seconds(0.1);
    for (int index = 0; auto& reward : rewards) {
        reward.FlyAndRelease(VUserDataUtils::GetAddItemPosOffset(index++));
        co_await Seconds(0.1);
    }
}
}  // namespace

// ---- after a look was chosen ----

void VGameHomeLogic::On(FurDecoPanelClosed& e) {
    Log::Info("FurDecoPanelClosed");
    auto room = ownHouses().currentRoom();
    if (!room) return;
    Ref<VFurnitureGroupData> group = e.furGroupData.get();
    Log::Info("FurDecoPanelClosed isFirstSelectFurniture:{0}", e.isFirstSelectFurniture);
    if (!e.isFirstSelectFurniture) {
        if (room->IsOfType(Tools::ROOM_TYPE_FESTIVAL)) return Send(FestivalTryShowNewUnlock::Create(room->id()));
        return TryFurClosedCheckJob(false, false, false, group, {});
    }
    if (isStoryInTheWay()) {
        _furClosePauseCheckData = {hasReachedChest(room), group};
        return;
    }
    Log::Info("FurDecoPanelClosed IsIntroRunning:{0}", VGameRuntime::IsIntroRunning());
    if (VGameRuntime::IsIntroRunning() || room->IsOfType(Tools::ROOM_TYPE_PET)) return;
    if (isStepOnTheWay(*room, group)) showProgressSoon(group);
}

void VGameHomeLogic::showProgressSoon(Ref<VFurnitureGroupData> group) {
    Delay(0.3, [this, group] {
        if (isRoomOnTop())
            showProgress(group);
        else if (VUIManager::GetTop().as<VMainDailyQestNotificationDialog>())
            Delay(VGameRuntime::GameConfig()->DailyQuestUiDisplay + 1, [group] { showProgress(group); });
    });
}

void VGameHomeLogic::On(StoryEnd&) {
    auto paused = std::exchange(_furClosePauseCheckData, std::nullopt);
    if (!paused) return;
    Delay(0.3, [this, paused] {
        if (!isRoomOnTop() || ownHouses().currentHouse()->entry()->HouseType == Tools::HOUSE_TYPE_PET) return;
        if (paused->HasPausedFurnitureProgress)
            showProgress(paused->FurGroupData);
        else
            TryFurClosedCheckJob(true, false, false, paused->FurGroupData, {});
    });
}

void VGameHomeLogic::TryFurClosedCheckJob(bool isFirst, bool isShowProgressPanelEnd, bool isShowFurRewardEnd,
                                          Ref<VFurnitureGroupData> furnitureGroupData, Callback<> callBack) {
    Log::Info("TryFurClosedCheckJob {0} isFirst:{1} isShowProgressPanelEnd:{2} isShowFurRewardEnd:{3}",
              furnitureGroupData ? furnitureGroupData->id() : -1, isFirst, isShowProgressPanelEnd, isShowFurRewardEnd);
    const float delay = isShowProgressPanelEnd ? 0.5f : isShowFurRewardEnd ? 0 : 1.7f;
    StartRoutine(waitForPalaceReward(delay, furnitureGroupData, std::move(callBack)));
}

Routine VGameHomeLogic::waitForPalaceReward(float delay, Ref<VFurnitureGroupData> group, Callback<> callBack) {
    ProtectScreen(true);
    Log::Info("TryFurClosedCheckJob TryPalaceFurReceiveCollectionChestReward delay:{0}", delay);
    auto isOver = Shared<bool>::Make(false);
    Send(PalaceEvents::TryPalaceFurReceiveCollectionChestReward::Create(delay, group.get(),
                                                                        loose([isOver] { *isOver = true; })));
    co_await Until([isOver] { return *isOver; });
    ProtectScreen(false);
    callBack();
}

// A chest that was opened when the game ended.
void VGameHomeLogic::CheckRoomCompleteReward() {
    for (auto room : ownHouses().GetAllUnlockRoomDatas()) {
        if (room->RoomDecorationProgress() < 0 || !room->entry()) continue;
        const int chestId = room->entry()->GetProgressChestByIndex(room->RoomDecorationProgress());
        for (auto& reward : VChestUtils::GenerateChestItems(chestId, -1, false, false))
            Send(UserAddItem::Create(reward.ItemEntry->Id, reward.Count, "RoomCompleteReward"));
        room->CloseRoomDecorationProgress();
    }
}

// ---- for other features ----

void VGameHomeLogic::On(HandleGiftCodeReward& e) {
    List<FlyingReward> rewards;
    for (auto& reward : e.datas) rewards.push_back(FlyingReward::Grant(reward.Item->Id, reward.Count, "gift_code"));
    VUserData::Current()->AddRedeemCodeId(e.groupId, e.redeemCode);
    auto dialog = VUIManager::PushDialog<VMainGiftDialog>("Main_Gift_Dialog");
    dialog->Init(e.datas);
    StartRoutine(flyAfter(dialog, rewards));
}

Routine VGameHomeLogic::flyAfter(Ref<VGameDialogBase> dialog, List<FlyingReward> rewards) {
    co_await Until([dialog] { return !dialog; });
    co_await flyOneByOne(rewards);
}

void VGameHomeLogic::On(PauseUserAddItemFlyResourceAnim& e) {
    List<VChestRewardItem> items;
    for (int chestId : e.chestIds)
        for (auto& item : VChestUtils::GenerateChestItems(chestId, VTimeUtils::GetLocalNowTime(), false, false))
            items.push_back(item);
    if (items.empty()) {
        e.initCallBack([] {}, items);
        return e.endCallBack();
    }
    List<FlyingReward> rewards;
    for (auto& [chestId, item, count] : items)
        rewards.push_back(e.addItem ? FlyingReward::Grant(item->Id, count, e.slot)
                                    : FlyingReward(VUserDataUtils::GetSubType(item), item->Id, count));
    Callback<> start = own([this, rewards, isBlock = e.isBlock, endCallBack = e.endCallBack] {
        StartRoutine(flyChestRewards(rewards, isBlock, endCallBack));
    });
    if (e.initCallBack)
        e.initCallBack(start, items);
    else
        start();
}

Routine VGameHomeLogic::flyChestRewards(List<FlyingReward> rewards, bool isBlock, Callback<> endCallBack) {
    if (isBlock) ProtectScreen(true);
    co_await flyOneByOne(rewards);
    co_await Seconds(1.6);
    if (isBlock) ProtectScreen(false);
    endCallBack();
}
