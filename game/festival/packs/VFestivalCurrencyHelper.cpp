#include "game/festival/packs/VFestivalCurrencyHelper.h"

#include "game/events/Ask.h"
#include "game/festival/FestivalPrices.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/packs/FestivalTiers.h"
#include "game/playerdata/VActiveDaysData.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/ProductFace.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/tables/queries/ShopQueries.h"

using Festival = Row<VTableFestival::Entry>;
using Tiers = Row<VTableFestivalRankPack::Entry>;

// "7;8"
static std::optional<std::pair<int, int>> parsePair(const std::string& cell) {
    const auto parts = Split(cell, ';');
    std::pair<int, int> both;
    if (parts.Count() != 2 || !TryParse(parts[0], both.first) || !TryParse(parts[1], both.second)) return std::nullopt;
    return both;
}

// ---- the tier ----
float VFestivalCurrencyHelper::GetSelectSinglePurchaseMaxMoney() {
    auto player = VUserData::Current();
    if (!player) return 0;
    const float ever = player->GetSinglePurchaseMaxMoney();
    auto config = VTableManager::GetGameConfigByID(1);
    if (config->PayActiveDay == 0 || config->HistoryMaxPay == 0 || ever >= static_cast<float>(config->HistoryMaxPay))
        return ever;
    return player->GetSinglePurchaseMaxMoneyByActiveDays(
        player->ActiveDaysData->GetSelectActiveDayList(config->PayActiveDay));
}

int VFestivalCurrencyHelper::TryGetFestivalRankPackIndexByMaxMoney(const std::string& festivalId, float payMaxMoney) {
    Tiers tiers = TiersOf(HouseQueries::GetFestivalByFestivalId(festivalId));
    if (!tiers) return -1;
    for (int i = 0; i < tiers->RankPaymentCount; ++i) {
        const auto range = parsePair(tiers->GetRankPaymentByIndex(i));
        if (!range || payMaxMoney < static_cast<float>(range->first)) continue;
        if (range->second == -1 || payMaxMoney < static_cast<float>(range->second)) return i;
    }
    return parsePair(tiers->RankPayment[0]) ? 0 : -1;  // the table has left a gap: the first tier fills it
}

int VFestivalCurrencyHelper::GetCurrencyPackIndex(const std::string& festivalId) {
    auto player = VUserData::Current();
    return player ? player->festivalData->GetCurrencyPackIndex(festivalId) : -1;
}

void VFestivalCurrencyHelper::DebugChangeCurrencyPackFesIdAndIndex(const std::string& festivalId, int index) {
    Tiers tiers = TiersOf(HouseQueries::GetFestivalByFestivalId(festivalId));
    if (tiers && parsePair(tiers->GetRankPackByIndex(index)))
        VUserData::Current()->festivalData->SetCurrencyPackIndex(festivalId, index);
}

// ---- its packs ----
int VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(Festival festival, int index) {
    if (!festival || index < 0 || index > 1) return -1;
    Tiers tiers = TiersOf(festival);
    const int tier = GetCurrencyPackIndex(festival->PlatformId);
    if (const auto packs = tiers ? parsePair(tiers->GetRankPackByIndex(tier)) : std::nullopt)
        return index == 0 ? packs->first : packs->second;
    return festival->GetCurrencyPckIapByIndex(index);
}

bool VFestivalCurrencyHelper::IsMatchCurrencyPckIap(Festival festival, int iapId) {
    return iapId != -1 &&
           (GetCurrencyPckIapByIndex(festival, 0) == iapId || GetCurrencyPckIapByIndex(festival, 1) == iapId);
}

bool VFestivalCurrencyHelper::HaveFestivalCurrencyPackage() {
    Festival festival = ProductFace::RunningFestival();
    return festival && (GetCurrencyPckIapByIndex(festival, 0) > 0 || GetCurrencyPckIapByIndex(festival, 1) > 0);
}

bool VFestivalCurrencyHelper::IsFestivalCurrencyPackageSoldOut() {
    Festival festival = ProductFace::RunningFestival();
    for (int index : {0, 1})
        if (auto pack = VTableManager::GetIapStoreByID(GetCurrencyPckIapByIndex(festival, index)))
            if (!ShopQueries::IsSoldOut(pack)) return false;
    return true;
}

bool VFestivalCurrencyHelper::IsFestivalCurrencyOnSale() {
    return HaveFestivalCurrencyPackage() && !IsFestivalCurrencyPackageSoldOut() &&
           !FestivalPrices::HoldsEnoughForAll(ProductFace::RunningFestival()->PlatformId);
}

bool VFestivalCurrencyHelper::HaveFestivalJigsawPackage() {
    Festival festival = ProductFace::RunningFestival();
    return festival && festival->JigsawPackageGroupId1 > 0 && !Ask<GameEvents::JigsawPackageGroupIsAllClaimed>();
}
