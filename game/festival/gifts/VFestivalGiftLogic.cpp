#include "game/festival/gifts/VFestivalGiftLogic.h"

#include "engine/core/Random.h"
#include "game/festival/VFestivalGiftHelper.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/gifts/FestivalGiftChoice.h"
#include "game/festival/gifts/VMainFestivalGetRewardDialog.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/ProductFace.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VFestivalGiftLogic, "VFestivalGiftLogic");

using FestivalGiftPorp::FestivalGiftInfo;

static VFestivalGiftData& giftsOfPlayer() { return *VUserData::Current()->festivalGiftData; }

void VFestivalGiftLogic::registerEvents() {
    DefineProperty<FestivalGiftInfo>([] { return FestivalGiftInfo::Create(&giftsOfPlayer()); });
    Repeat(1, [this] { UpdatePerSec(); });
}

// ---- the day's gifts ----
static bool isOn() {
    auto festival = ProductFace::RunningFestival();
    return festival && festival->FurnitureGift == 1 && VFestivalHelper::IsResourceLoaded("") &&
           !VFestivalHelper::GetFestivalAllUnlockRooms(festival->PlatformId).empty();
}

void VFestivalGiftLogic::UpdatePerSec() {
    if (!VUserData::Current()) return;
    const bool isOpened = isOn();
    const bool isNewDay = isOpened && RefreshFestivalGift();
    if (!isNewDay && giftsOfPlayer().opend() == isOpened) return;
    giftsOfPlayer().SetOpend(isOpened);
    NotifyProperty<FestivalGiftInfo>();
}

bool VFestivalGiftLogic::RefreshFestivalGift() {
    VFestivalGiftData& record = giftsOfPlayer();
    const int today = VFestivalGiftHelper::GetFestivalGiftId(VTimeUtils::GetNormalRefreshTime());
    if (record.Id() == today) return false;
    record.CheckClearHistory();
    record.Refresh(today,
                   ChooseFestivalGifts(*VUserData::Current()->ownedHouses, VFestivalHelper::CurrentRunningFestival()));
    return true;
}

// ---- one was bought ----
void VFestivalGiftLogic::tellGift(int roomId, int groupId, int look) {
    Send(FestivalGiftInfo::Create(&giftsOfPlayer(), roomId, groupId, look));
}

void VFestivalGiftLogic::On(GameEvents::BuyFurnitureGroupSuccess& e) {
    const int groupId = e.furnitureGroupId;
    const auto told = e.callback;
    if (!giftsOfPlayer().opend() || !giftsOfPlayer().TakeGift(groupId, false, 0)) return told(false);
    tellGift(e.roomId, groupId, -1);
    told(true);
    FestivalGiftReward(loose([groupId] {
        auto group = VUserData::Current()->ownedHouses->GetFurGroupDataById(groupId);
        Send(GameEvents::FurDecoPanelClosed::Create(true, false, group.get()));
        if (group && group->selectShowIdInvalid()) GameUtils::Prompt("TID_CODE_CHOOSE_LOOK_TIPS");
    }));
}

void VFestivalGiftLogic::On(GameEvents::BuyFurnitureSuccess& e) {
    const auto bought = e.callback;
    if (!giftsOfPlayer().opend() || !giftsOfPlayer().TakeGift(e.furnitureGroupId, true, e.selectShow)) return bought();
    tellGift(e.roomId, e.furnitureGroupId, e.selectShow);
    FestivalGiftReward(bought);
}

void VFestivalGiftLogic::On(GameEvents::OperationRoomInDebug&) {
    if (!giftsOfPlayer().opend()) return;
    const auto gifts = giftsOfPlayer().GiftList();
    for (auto& gift : gifts) {
        auto group = VUserData::Current()->ownedHouses->GetFurGroupDataById(gift.furnitureGroupId);
        if (!group || !group->decorated()) continue;
        if (!gift.isFurniture || group->hasOwnedSelectShowId(gift.selectshowIndex + 1))
            giftsOfPlayer().TakeGift(gift.furnitureGroupId, gift.isFurniture, gift.selectshowIndex);
    }
    NotifyProperty<FestivalGiftInfo>();
}

// ---- the present ----
struct Present {
    Row<VTableItem::Entry> item;
    int count;
};

static Present drawPresent() {
    enum { Booster, Currency, Gem };
    auto config = VGameRuntime::GameConfig();
    const int currencyId = VFestivalHelper::CurrentFestivalCurrencyId();
    const int kind = GameUtils::RandomIndexByWeight({config->FestivalGiftWeightBooster,
                                                     currencyId >= 1 ? config->FestivalGiftWeightCurrency : 0,
                                                     config->FestivalGiftWeightGem});
    if (kind == Currency) return {VTableManager::GetItemByID(currencyId), config->FestivalGiftNumCurrency};
    if (kind == Gem)
        return {VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(VItemType::GEM)),
                config->FestivalGiftNumGem};
    const auto& boosters = VTableManager::GetBooster().entries;
    constexpr int FIRST_ONES = 7;
    const int index = Random::Range(0, std::min(FIRST_ONES, boosters.Count()));
    return {VTableManager::GetItemByID(VFestivalGiftHelper::GetBoosterItemId(boosters[index]->Id)), 1};
}

void VFestivalGiftLogic::FestivalGiftReward(Callback<> callback) {
    const Present present = drawPresent();
    if (!present.item) return callback();
    const FlyingReward reward = FlyingReward::Grant(present.item->Id, present.count, "giftReward");
    Send(BiEvents::VGB_FestivalGift::Create(present.item->Id, present.count, "open"));
    if (VGameRuntime::IsIntroRunning()) return callback();
    auto dialog = VUIManager::PushDialog<VMainFestivalGetRewardDialog>("Main_Festival_Get_Reward_Dialog");
    dialog->Init(present.item, present.count);
    dialog->ClosedEvent += loose([reward, callback] {
        reward.Fly({});
        callback();
    });
}
