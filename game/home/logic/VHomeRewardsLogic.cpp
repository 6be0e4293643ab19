#include "game/home/logic/VHomeRewardsLogic.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/room/dialogs/VMainFurnitrueRateRewardDialog.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/VMainGiftDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

using namespace GameEvents;

LOGIC(VHomeRewardsLogic, 150);

namespace {
using Tools = VGameTableTools;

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
}  // namespace

void VHomeRewardsLogic::registerEvents() {
    OfferNotice(this, Notice::RoomProgress, [this] { return ShowRoomProgress(); });
}

// ---- after a look was chosen ----

// From now on it is due, whatever comes between: the home shows it when it is calm, and a load pays it.
void VHomeRewardsLogic::KeepReachedChest(VRoomData& room) {
    CheckRoomCompleteReward();  // the room keeps one chest: one that was never shown is paid before the next
    const int step = Tools::GetRoomProgressIndex(&room);
    if (step >= 0 && !VChestUtils::GenerateChestItems(room.entry()->GetProgressChestByIndex(step)).empty())
        room.OpenRoomDecorationProgress(step);
}

void VHomeRewardsLogic::On(FurDecoPanelClosed& e) {
    auto room = VGameHomeLogic::OwnHouses().currentRoom();
    if (!room) return;
    Ref<VFurnitureGroupData> group = e.furGroupData.get();
    Log::Info("FurDecoPanelClosed isFirstSelectFurniture:{0}", e.isFirstSelectFurniture);
    if (!e.isFirstSelectFurniture) {
        if (room->IsOfType(Tools::ROOM_TYPE_FESTIVAL)) return Send(FestivalTryShowNewUnlock::Create(room->id()));
        return TryFurClosedCheckJob(Shown::Look, group, {});
    }
    if (!room->IsOfType(Tools::ROOM_TYPE_PET) && isStepOnTheWay(*room, group)) _steppedWith = group;
}

void VHomeRewardsLogic::On(TryShowFurProgressEndTrigger& e) {
    TryFurClosedCheckJob(e.isShowFurRewardEnd ? Shown::ProgressAndChest : Shown::Progress, e.furnitureGroupData.get(),
                         e.callBack);
}

bool VHomeRewardsLogic::ShowRoomProgress() {
    auto room = VUIManager::GetTop().as<IMainDialog>() ? VRoomChapterHelper::OwnShownRoom() : nullptr;
    if (!room) return false;
    auto group = std::exchange(_steppedWith, nullptr);
    // He has moved, or has finished the room since: this one's chest may be paid long ago.
    if (group && (group->roomData() != room || !isStepOnTheWay(*room, group))) group = nullptr;
    if (!group && room->RoomDecorationProgress() < 0) return false;
    showProgress(group);
    return true;
}

void VHomeRewardsLogic::TryFurClosedCheckJob(Shown last, Ref<VFurnitureGroupData> furnitureGroupData,
                                             Callback<> callBack) {
    Log::Info("TryFurClosedCheckJob {0} isFirst:{1} isShowProgressPanelEnd:{2} isShowFurRewardEnd:{3}",
              furnitureGroupData ? furnitureGroupData->id() : -1, last != Shown::Look, last == Shown::Progress,
              last == Shown::ProgressAndChest);
    const float delay = last == Shown::Look ? 1.7f : last == Shown::Progress ? 0.5f : 0;
    StartRoutine(waitForPalaceReward(delay, furnitureGroupData, std::move(callBack)));
}

Routine VHomeRewardsLogic::waitForPalaceReward(float delay, Ref<VFurnitureGroupData> group, Callback<> callBack) {
    const Hold screen = ProtectScreen();
    Log::Info("TryFurClosedCheckJob TryPalaceFurReceiveCollectionChestReward delay:{0}", delay);
    auto isOver = Shared<bool>::Make(false);
    Send(PalaceEvents::TryPalaceFurReceiveCollectionChestReward::Create(delay, group.get(),
                                                                        loose([isOver] { *isOver = true; })));
    co_await Until([isOver] { return *isOver; });
    screen.End();
    callBack();
}

void VHomeRewardsLogic::PayReachedChests() {
    _steppedWith = nullptr;  // the bar would pay its chest again
    CheckRoomCompleteReward();
}

void VHomeRewardsLogic::CheckRoomCompleteReward() {
    for (auto room : VGameHomeLogic::OwnHouses().GetAllUnlockRoomDatas()) {
        if (room->RoomDecorationProgress() < 0 || !room->entry()) continue;
        const int chestId = room->entry()->GetProgressChestByIndex(room->RoomDecorationProgress());
        for (auto& reward : VChestUtils::GenerateChestItems(chestId))
            Send(UserAddItem::Create(reward.ItemEntry->Id, reward.Count, "RoomCompleteReward"));
        room->CloseRoomDecorationProgress();
    }
}

// ---- for other features ----

void VHomeRewardsLogic::On(HandleGiftCodeReward& e) {
    List<FlyingReward> rewards;
    for (auto& reward : e.datas) rewards.push_back(FlyingReward::Grant(reward.Item->Id, reward.Count, "gift_code"));
    VUserData::Current()->AddRedeemCodeId(e.groupId, e.redeemCode);
    auto dialog = VUIManager::PushDialog<VMainGiftDialog>("Main_Gift_Dialog");
    dialog->Init(e.datas);
    ChestRewards::FlyAfter(dialog, rewards);
}

void VHomeRewardsLogic::On(PauseUserAddItemFlyResourceAnim& e) {
    List<VChestRewardItem> items;
    for (int chestId : e.chestIds)
        for (auto& item : VChestUtils::GenerateChestItems(chestId, PhoneTime::Now().Stamp())) items.push_back(item);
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

Routine VHomeRewardsLogic::flyChestRewards(List<FlyingReward> rewards, bool isBlock, Callback<> endCallBack) {
    constexpr double pause = 0.1, flight = 1.7;
    const Hold screen = isBlock ? ProtectScreen() : Hold();
    ChestRewards::FlyOneByOne(rewards, pause);
    co_await Seconds(flight + pause * rewards.Count());
    screen.End();
    endCallBack();
}
