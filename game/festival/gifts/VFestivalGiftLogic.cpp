#include "game/festival/gifts/VFestivalGiftLogic.h"

#include "engine/core/Random.h"
#include "game/events/Ask.h"
#include "game/festival/VFestivalGiftHelper.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/gifts/FestivalGiftChoice.h"
#include "game/festival/gifts/VMainFestivalGetRewardDialog.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ProductFace.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VFestivalGiftLogic, 510);

using FestivalGiftPorp::FestivalGiftInfo;

static VFestivalGiftData& giftsOfPlayer() { return *VUserData::Current()->festivalGiftData; }

void VFestivalGiftLogic::registerEvents() {
    DefineProperty<FestivalGiftInfo>([] { return FestivalGiftInfo::Create(&giftsOfPlayer()); });
    Repeat(1, [this] { UpdatePerSec(); });
}

// ---- the day's gifts ----
static bool isOn() {
    auto festival = ProductFace::RunningFestival();
    return festival && festival->FurnitureGift == 1 && VFestivalHelper::IsResourceLoaded() &&
           !VFestivalHelper::GetFestivalAllUnlockRooms(festival->PlatformId).empty();
}

// What has come to him in another way, as for a video, brings no present: nothing is left to buy where its mark leads.
static bool passOverOwned() {
    bool isAny = false;
    const auto gifts = giftsOfPlayer().GiftList();
    for (auto& gift : gifts) {
        auto group = VUserData::Current()->ownedHouses->GetFurGroupDataById(gift.furnitureGroupId);
        if (!group) continue;
        const bool isOwned =
            gift.isFurniture ? group->hasOwnedSelectShowId(gift.selectshowIndex + 1) : group->decorated();
        if (isOwned && giftsOfPlayer().TakeGift(gift.furnitureGroupId, gift.isFurniture, gift.selectshowIndex))
            isAny = true;
    }
    return isAny;
}

void VFestivalGiftLogic::UpdatePerSec() {
    if (!VUserData::Current()) return;
    const bool isOpened = isOn();
    const bool isNewDay = isOpened && RefreshFestivalGift();
    const bool isFewer = isOpened && passOverOwned();
    if (!isNewDay && !isFewer && giftsOfPlayer().opend() == isOpened) return;
    giftsOfPlayer().SetOpend(isOpened);
    NotifyProperty<FestivalGiftInfo>();
}

bool VFestivalGiftLogic::RefreshFestivalGift() {
    VFestivalGiftData& record = giftsOfPlayer();
    const int today = VFestivalGiftHelper::GetFestivalGiftId(GameDate::Now());
    if (record.Id() == today) return false;
    record.CheckClearHistory();
    record.Refresh(today,
                   ChooseFestivalGifts(*VUserData::Current()->ownedHouses, VFestivalHelper::CurrentRunningFestival()));
    return true;
}

// ---- one was bought ----
static void tellGift(int groupId, int look) {
    const int roomId = VTableManager::GetFurnitureGroupByID(groupId)->RoomId;
    Send(FestivalGiftInfo::Create(&giftsOfPlayer(), roomId, groupId, look));
}

// The present is his with the furniture. Its dialog comes when the price has landed there.
void VFestivalGiftLogic::On(GameEvents::FurniturePaid& e) {
    const bool isLook = e.look != GameEvents::FurniturePaid::WholeGroup;
    if (!giftsOfPlayer().opend() || !giftsOfPlayer().TakeGift(e.groupId, isLook, isLook ? e.look : 0)) return;
    tellGift(e.groupId, e.look);
    _present = Grant();
}

static void chooseItsLook(int groupId) {
    auto view = Ask<GameEvents::GetFurnitureGroupView, Ref<VFurnitureGroupView>>(groupId);
    if (view && view->GetRoomView()) view->GetRoomView()->SelectFurniture(view);
}

void VFestivalGiftLogic::On(GameEvents::BuyFurnitureGroupSuccess& e) {
    const auto present = std::exchange(_present, std::nullopt);
    const auto told = e.callback;
    const int groupId = e.furnitureGroupId;
    told(bool(present));
    if (present) Show(*present, loose([groupId] { chooseItsLook(groupId); }));
}

void VFestivalGiftLogic::On(GameEvents::BuyFurnitureSuccess& e) {
    const auto present = std::exchange(_present, std::nullopt);
    const auto bought = e.callback;
    present ? Show(*present, bought) : bought();
}

// ---- the present ----
struct Drawn {
    Row<VTableItem::Entry> item;
    int count;
};

static Drawn drawPresent() {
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
    constexpr int FIRST_ONES = 7;  // of the table: those that are used in levels
    const int index = Random::Range(0, std::min(FIRST_ONES, boosters.Count()));
    return {VTableManager::GetItemByID(VFestivalGiftHelper::GetBoosterItemId(boosters[index]->Id)), 1};
}

std::optional<FlyingReward> VFestivalGiftLogic::Grant() {
    const Drawn present = drawPresent();
    if (!present.item) return {};
    Send(BiEvents::VGB_FestivalGift::Create(present.item->Id, present.count, "open"));
    return FlyingReward::Grant(present.item->Id, present.count, "giftReward");
}

void VFestivalGiftLogic::Show(const FlyingReward& present, const Callback<>& closed) {
    if (VGameRuntime::IsIntroRunning()) return closed();
    auto dialog = VUIManager::PushDialog<VMainFestivalGetRewardDialog>("Main_Festival_Get_Reward_Dialog");
    dialog->Init(VTableManager::GetItemByID(present.itemId), present.count);
    dialog->ClosedEvent += loose([present, closed] {
        present.Fly({});
        closed();
    });
}
