#include "game/shop/VPackageExtendShowHelp.h"

#include "game/activities/pass/VBattlePassHelper.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ProductFace.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/tables/VGameTableTools.h"

static Shared<PackageEntry> offerOf(PackageShowType type, PackageEntry::Product product) {
    auto offer = Shared<PackageEntry>::Make();
    offer->ShowType = type;
    offer->IapEntry = product;
    return offer;
}

static bool isNoChallenge(VMatch3::VGameMode mode) { return mode != VMatch3::VGameMode::CHALLENGE; }

static Shared<PackageEntry> offerOfPass(const VMatch3::VEraseRuntimeData& play) {
    auto product = VBattlePassHelper::GetBattlePassIapEntry();
    if (!product || !VBattlePassHelper::VerifyRuntimeData(play, true, false, isNoChallenge) ||
        VBattlePassHelper::EventData()->isBoughtCredit)
        return nullptr;
    auto offer = offerOf(PackageShowType::BattlePass, product);
    offer->CfgEvent = VBattlePassHelper::GetBattlePassEvtEntry();
    offer->CfgBattlePass = VBattlePassHelper::GetBattlePassEntry();
    offer->EventUID = VBattlePassHelper::EventData()->id();
    return offer;
}

// As players read them: of "3 times the value" more is better, of a Chinese "7折", 70 % of the price, less.
static bool isBetterBargain(PackageEntry::Product pack, PackageEntry::Product than) {
    auto figure = [](auto row) {
        return GameUtils::ConvertExtraToOffByLanguage(row->ExtraPercent, row->ExtraPercentType);
    };
    return pack->ExtraPercentType != 0 ? figure(pack) > figure(than) : figure(pack) < figure(than);
}

static void addCurrencyPack(VPackageExtendShowHelp::Offers& offers, Row<VTableFestival::Entry> festival) {
    auto onSale = [festival](int index) {
        auto pack = VTableManager::GetIapStoreByID(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival, index));
        return pack && !VGameTableTools::IsSoldOut(pack) ? pack : nullptr;
    };
    PackageEntry::Product best = onSale(0), other = onSale(1);
    if (other && (!best || isBetterBargain(other, best))) std::swap(best, other);
    if (!best || best->ContinueOrder == 0) return;
    offers.emplace_back(offerOf(PackageShowType::FestivalItem, best))->AddOtherEntry(other);
}

// All that are unlocked, also those with a ContinueOrder of 0.
static void addJigsawPackages(VPackageExtendShowHelp::Offers& offers, Row<VTableFestival::Entry> festival) {
    auto group = VTableManager::GetJigsawPackageGroupByID(festival->JigsawPackageGroupId1);
    for (int i = 0; group && i < group->PckIdCount; ++i) {
        auto package = VTableManager::GetJigsawPackageByID(group->PckId[i]);
        if (!package || package->IsIap != 1) continue;
        if (VUserData::Current()->PackageGroupData->GetGroupData(group->Id)->GetPackageState(i) != PackageState::Unlock)
            continue;
        if (auto product = VTableManager::GetIapStoreByID(package->IapParam))
            offers.push_back(offerOf(PackageShowType::FestivalJigsaw, product));
    }
}

VPackageExtendShowHelp::Offers VPackageExtendShowHelp::GetShowPackageEntries(
    const Shared<VMatch3::VEraseRuntimeData>& runtimeData, bool& isEnsured) {
    auto pass = runtimeData ? offerOfPass(*runtimeData) : nullptr;
    isEnsured = bool(pass);
    if (pass) return {pass};

    Offers offers;
    if (auto pack = BeginnerPackageLineHelper::CurrentPackage(); pack && pack->ContinueOrder != 0)
        offers.push_back(offerOf(PackageShowType::PackageLine, pack));
    if (auto festival = ProductFace::RunningFestival(); festival && VFestivalHelper::IsResourceLoaded()) {
        addCurrencyPack(offers, festival);
        addJigsawPackages(offers, festival);
    }
    std::ranges::stable_sort(offers, {}, [](auto& offer) { return offer->IapEntry->ContinueOrder; });
    return offers;
}

VPackageExtendShowHelp::Offers VPackageExtendShowHelp::GetShowContinueBaseIapEntries() {
    constexpr int earlyPack = 101, fewestGems = 1;
    auto user = VUserData::Current();
    if (!user) return {};
    const bool isEarly = user->GetLevel() < VGameRuntime::GameConfig()->PackContinueLevel;
    auto product = VTableManager::GetIapStoreByID(isEarly ? earlyPack : fewestGems);
    if (!product || VGameTableTools::IsSoldOut(product)) return {};
    return {offerOf(PackageShowType::Base, product)};
}

bool VPackageExtendShowHelp::HasUserPaid() {
    auto user = VUserData::Current();
    return user->iapData->IsPaidUser() || user->subscriptionData->IsPaidUser() ||
           user->subscriptionData->HasInDurationSubscriptionNotFree();
}

int VPackageExtendShowHelp::GetPackageCountDown(const PackageEntry& package) {
    switch (package.ShowType) {
        case PackageShowType::PackageLine:
        case PackageShowType::BattlePass: return VGameTableTools::GetPackLeftTime(package.IapEntry);
        case PackageShowType::FestivalItem:
        case PackageShowType::FestivalJigsaw: return ToInt(VFestivalHelper::CurrentRunningFestivalLeftSecs());
        default: return 0;
    }
}

Ref<SceneObject> VPackageExtendShowHelp::ShowPackageRegionTemplate(const PackageEntry& package,
                                                                   const Ref<SceneObject>& parent) {
    const std::string path = package.TemplateLoadPath();
    auto region = VResourceManager::CreateSync<SceneObject>(path, parent);
    if (!region) Log::Error("<PackageExtendShow> The template can not be loaded: " + path);
    return region;
}
