#include "game/festival/FestivalPrices.h"

#include "game/festival/FestivalHouse.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/FestivalOvertime.h"
#include "game/festival/FestivalTimes.h"
#include "game/festival/VFestivalData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/FurnitureQueries.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/ui/VLocalizationManager.h"

using Festival = Row<VTableFestival::Entry>;
using Group = Row<VTableFurnitureGroup::Entry>;

static Festival festivalWith(const std::string& id) { return HouseQueries::GetFestivalByFestivalId(id); }

// ---- the currency ----
int FestivalPrices::CurrentFestivalCurrencyId() {
    auto festival = festivalWith(FestivalNow::FestivalM3RelatedId());
    return festival ? festival->CurrencyId : 0;
}

std::string FestivalPrices::CurrentFestivalCurrencyIcon() {
    auto item = VTableManager::GetItemByID(CurrentFestivalCurrencyId());
    return item ? item->Icon : "";
}

std::string FestivalPrices::CurrentFestivalCurrencyTitle() {
    auto item = VTableManager::GetItemByID(CurrentFestivalCurrencyId());
    return item ? item->Title : "";
}

int FestivalPrices::GetFestivalCurrencyCountForId(const std::string& id) {
    auto festival = festivalWith(id);
    return festival ? VUserData::Current()->GetFestivalCurrencys(festival->CurrencyId) : 0;
}

static float bonusRate() {  // of the last bonus level that the player has reached
    auto config = VGameRuntime::GameConfig();
    const int level = VUserData::Current()->GetLevel();
    float rate = 1;
    for (size_t i = 0; i < config->M3FestivalBonusLevel.size(); ++i)
        if (config->M3FestivalBonusLevel[i] <= level) rate = config->M3FestivalRateLevel[i];
    return rate;
}

int FestivalPrices::CurrentFestivalCurrencyCreatePercent(bool weeklyChallenge, const std::string& id) {
    auto festival = festivalWith(id.empty() ? FestivalNow::FestivalM3RelatedId() : id);
    if (!festival) return 0;
    if (weeklyChallenge) return festival->M3CurWeeklyCh == 1 ? festival->M3CurWeeklyChPct : 0;
    return festival->M3CurMain == 1 ? RoundToInt(bonusRate() * festival->M3CurMainPct) : 0;
}

// ---- prices ----
// Whether gems stand in for missing currency, since the festival that gives it is over.
static bool takesGems(Festival festival, int roomId) {
    if (festival->DiamondRatio <= 0) return false;
    auto room = VHouseReturnHelper::OwnRoom(roomId);
    return room && room->IsRoomReturn() ? VHouseReturnHelper::CheckConvertFestivalCurrencyUseDiamond(roomId)
                                        : FestivalTimes::IsFestivalExpired(festival->PlatformId);
}

static bool isInOvertime(const std::string& id) {
    return FestivalOvertime::IsFestivalOvertimeButNotPurchased(id) ||
           FestivalOvertime::IsFestivalOvertimeAndPurchased(id);
}

enum class Sold { Group, Look };

static FestivalPrices::Price priceOf(Sold what, Group group, PriceKind kind, int price) {
    auto festival = festivalWith(FestivalHouse::GetFestivalIdForRoomId(group->RoomId));
    if (!festival || kind != PriceKind::Festival) return {-1, -1};
    // While its pass is for sale, or his, groups cost what they did in the festival. Looks have no such days.
    if (what == Sold::Group && isInOvertime(festival->PlatformId)) return {price, -1};
    if (!takesGems(festival, group->RoomId)) return {price, -1};
    const int held = VUserData::Current()->GetFestivalCurrencys(group->PriceCur);  // looks cost that of their group
    if (held >= price) return {price, -1};
    const int missing = price - std::max(held, 0);
    const double gems = festival->DiamondRatio * static_cast<float>(missing);
    // A look may cost so little that it would be rounded to nothing.
    return {held < 1 ? -1 : held, what == Sold::Look ? ToInt(std::ceil(gems)) : RoundToInt(gems)};
}

FestivalPrices::Price FestivalPrices::ConvertFestivalCurrency(Group group) {
    return priceOf(Sold::Group, group, PriceKindOf(group), group->PriceNum);
}

FestivalPrices::Price FestivalPrices::ConvertFestivalCurrency(Group group, int index) {
    return priceOf(Sold::Look, group, PriceKindOf(group, index), group->GetShowPriceNumByIndex(index));
}

bool FestivalPrices::CheckDecorationBuyTwoCurrency(Group group, int index) {
    const auto [inCurrency, inGems] = ConvertFestivalCurrency(group, index);
    return inCurrency > 0 && inGems > 0;
}

int FestivalPrices::GetFestivalCanUnlockCount(const std::string& id) {
    const std::string festivalId = id.empty() ? FestivalNow::CurrentRunningFestival() : id;
    auto room = FestivalHouse::GetFestivalRoomData(festivalId);
    if (!room) return 0;
    List<int> prices;
    for (auto& group : room->furnitureGroups())
        if (group->unlocked() && group->entry()) prices.push_back(group->entry()->PriceNum);
    return CountAffordable(prices, GetFestivalCurrencyCountForId(festivalId));
}

// ---- what all of it costs ----
static bool isLookPaidWith(int currencyId, Group group, int index) {
    return PriceKindOf(group, index) == PriceKind::Festival && group->GetShowPriceCurByIndex(index) == currencyId;
}

static int lookPrice(Group group, int index, int currencyId) {
    return isLookPaidWith(currencyId, group, index) ? group->GetShowPriceNumByIndex(index) : 0;
}

static int groupPrice(Group group, int currencyId) {
    const bool isPaidWithIt = PriceKindOf(group) == PriceKind::Festival && group->PriceCur == currencyId;
    return isPaidWithIt ? group->PriceNum : 0;
}

int FestivalPrices::GetRoomConsumeCurrencyTotalNum(int roomId) {
    auto festival = festivalWith(FestivalHouse::GetFestivalIdForRoomId(roomId));
    if (!festival) return 0;
    int total = 0;
    for (auto group : FurnitureQueries::GetFurGroupsByRoomId(roomId)) {
        total += groupPrice(group, festival->CurrencyId);
        for (int i = 0; i < group->SelectShowCount; ++i) total += lookPrice(group, i, festival->CurrencyId);
    }
    return total;
}

int FestivalPrices::GetAllRoomConsumeCurrencyTotalNum(const std::string& id) {
    int total = 0;
    for (auto room : HouseQueries::GetFestivalRooms(id)) total += GetRoomConsumeCurrencyTotalNum(room->Id);
    return total;
}

int FestivalPrices::GetUnlockRoomConsumeCurrencyTotalNum(const std::string& id) {
    auto festival = festivalWith(id);
    if (!festival) return 0;
    int spent = 0;
    for (auto& room : FestivalHouse::GetFestivalAllUnlockRooms(id))
        for (auto& group : room->furnitureGroups()) {
            if (!group->decorated() || !group->entry()) continue;
            spent += groupPrice(group->entry(), festival->CurrencyId);
            for (int i = 0; i < group->entry()->SelectShowCount; ++i)
                if (group->hasOwnedSelectShowId(i + 1)) spent += lookPrice(group->entry(), i, festival->CurrencyId);
        }
    return spent;
}

static bool tellMissing(const std::string& what) {
    Send(GameEvents::DebugSetValue::Create("festivalAllBuy fail ", what));
    return false;
}

static bool isAllBought(VRoomData& room, int currencyId) {
    for (auto& group : room.furnitureGroups()) {
        auto row = group->entry();
        if (!row) continue;
        if (!group->decorated())
            return tellMissing(Format("roomId:{0} furGroupName:{1}", room.id(),
                                      VLocalizationManager::Instance()->Translate(row->Title)));
        for (int i = 0; i < row->SelectShowCount; ++i)
            if (isLookPaidWith(currencyId, row, i) && !group->hasOwnedSelectShowId(i + 1))
                return tellMissing(Format("roomId:{0} furGroupId:{1} furIndex:{2}", room.id(), row->Id, i));
    }
    return true;
}

bool FestivalPrices::CheckAllRoomFurGroupAndFurBuyComplete(const std::string& id) {
    auto festival = festivalWith(id);
    if (!festival || !HouseQueries::GetFestivalHouse(id)) return true;
    const auto rooms = FestivalHouse::GetFestivalAllUnlockRooms(id);
    return rooms.Count() == FestivalHouse::GetFestivalRoomCount(id) &&
           std::ranges::all_of(rooms, [&](auto& room) { return isAllBought(*room, festival->CurrencyId); });
}

// ---- does he need more? ----
static int totalOf(const std::string& id, VCurrencyEnoughState scope) {
    return scope == VCurrencyEnoughState::Room1EnoughRoom2Lock
               ? FestivalPrices::GetRoomConsumeCurrencyTotalNum(FestivalHouse::GetFestivalFirstRoomId(id))
               : FestivalPrices::GetAllRoomConsumeCurrencyTotalNum(id);
}

// What he has earned in all tells nothing, since the currency also buys other things than furniture.
bool FestivalPrices::HoldsEnough(const std::string& id, VCurrencyEnoughState scope) {
    const int total = totalOf(id, scope), left = total - GetUnlockRoomConsumeCurrencyTotalNum(id);
    return total > 0 && GetFestivalCurrencyCountForId(id) >= left;
}

// He was told so, and it is still true; or nothing is left to buy.
static bool needsNoMore(const std::string& id, VCurrencyEnoughState scope, bool wasTold) {
    const int total = totalOf(id, scope);
    const bool hasAll = total > 0 && FestivalPrices::GetUnlockRoomConsumeCurrencyTotalNum(id) >= total;
    return hasAll || (wasTold && FestivalPrices::HoldsEnough(id, scope));
}

FestivalPrices::Enough FestivalPrices::GetCurrencyEnough(const std::string& id) {
    using enum VCurrencyEnoughState;
    auto festival = festivalWith(id);
    if (!festival) return {};
    auto house = VTableManager::GetHouseByID(festival->FestivalHouseId);
    if (!house) return {None, !VTableManager::GetItemByID(festival->CurrencyId)};  // enough of what does not exist
    auto first = VTableManager::GetRoomByID(house->Room[0]), second = VTableManager::GetRoomByID(house->Room[1]);
    if (!first) return {};
    auto player = VUserData::Current();
    if (second) {
        if (!player->ownedHouses->isRoomUnlocked(first)) return {};
        if (!player->ownedHouses->isRoomUnlocked(second))
            return {Room1EnoughRoom2Lock,
                    needsNoMore(id, Room1EnoughRoom2Lock, player->festivalData->IsRoomCurrencyEnough(first->Id))};
    }
    return {CheckRoomAll, needsNoMore(id, CheckRoomAll, player->festivalData->IsCurrencyEnough(id))};
}

bool FestivalPrices::IsCurrencyEnough(const std::string& id) { return GetCurrencyEnough(id).isEnough; }
