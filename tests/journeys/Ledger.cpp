#include "tests/journeys/Ledger.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VAccountManager.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/StoreTypes.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/VGameTableTools.h"

// Whenever such a pack is offered, the purchases of it are counted from 0.
static bool isCountedAnew(int product) {
    auto row = VTableManager::GetIapStoreByID(product);
    return row && row->Type == VGameTableTools::IAP_TYPE_LIMIT_REPAYPACK;
}

// A festival's house can return for some days, and then takes with it what has not been completed.
static std::string nameOfFurniture(int group) {
    auto row = VTableManager::GetFurnitureGroupByID(group);
    auto room = row ? VTableManager::GetRoomByID(row->RoomId) : nullptr;
    return Format(room && room->Type == "festival" ? "lent {0}" : "furniture {0}", group);
}

Ledger::Ledger(std::string file) : _file(std::move(file)) {
    const Json page = ParseJson(Files::Read(_file).value_or(""));
    _player = TextOf(page, "player");
    if (page.contains("had")) _had = page["had"].get<Counts>();
    // Another save is paid for ended events while it is still being taken up, so its first count has that already.
    VEventManager::Instance()->Listen<GameEvents::AnotherPlayer>([this](auto&) { _changes.clear(); });
    VEventManager::Instance()->Listen<GameEvents::UserLoadRemote>([this](auto& e) {
        if (e.userChoice != VRecordMergeResult::UseServer) return;
        _had = PossessionsOf(*VAccountManager::Instance()->userDataServer());
        _isWritten = false;
    });
    // Analytics miss some grants of boosters and furniture, but the game's own events tell of all.
    VEventManager::Instance()->Listen<GameEvents::BoosterChange>(
        [this](auto& e) { _changes["booster " + e.boosterId] += e.changeCount; });
    VEventManager::Instance()->Listen<GameEvents::ObtainFurnitureGroup>(
        [this](auto& e) { _changes[nameOfFurniture(e.furnitureGroupId)] = 1; });
}

void Ledger::Forget() {
    _had.clear();
    _changes.clear();
}

// Stories of events and of the palace are told again in the next period, and a festival's when its house returns.
static bool isToldAgain(const std::string& story) {
    auto row = VTableManager::GetStoryByID(story);
    if (!row) return false;
    return !GameUtils::IsConfigStringNull(row->FestivalId) ||
           row->Trigger >= static_cast<int>(VStoryTriggerType::Event) ||
           VGameTableTools::GetJuiceRelativeStories().Contains(row);
}

// Of what is counted there must be exactly as much as was reported, of all else no less.
static bool isCounted(const std::string& what) {
    const std::string kind = what.substr(0, what.find(' '));
    return kind == "coins" || kind == "gems" || kind == "booster" || kind == "purchase" || kind == "furniture";
}

Ledger::Counts Ledger::Possessions() { return PossessionsOf(*VUserData::Current()); }

Ledger::Counts Ledger::PossessionsOf(const VUserData& player) {
    Counts all{{"coins", player.GetCoins() + player.GetCoinsDelay()},
               {"gems", player.GetGems() + player.GetGemsDelay()},
               {"finished levels", player.GetFinishedLevel()}};
    for (auto booster : VTableManager::GetBooster().entries)
        all["booster " + booster->Id] = player.m3UserData->GetBoosterCount(booster->Id);
    for (const VUserIAPData::ProductData& product : player.iapData->products)
        if (!isCountedAnew(product.id)) all[Format("purchase {0}", product.id)] = product.purchaseCount;
    for (const std::string& story : player.GetPassedStories())
        if (!isToldAgain(story)) all["story " + story] = 1;
    for (const Ref<VRoomData>& room : player.ownedHouses->GetAllUnlockRoomDatas()) {
        all[Format("room {0}", room->id())] = 1;
        for (auto& group : room->furnitureGroups())
            if (group->decorated()) all[nameOfFurniture(group->id())] = 1;
    }
    for (auto room : VTableManager::GetRoom().entries)  // what he was given, also before he has its room
        for (const int group : player.ownedHouses->GetRoomOwnedFurnitureGroupIds(room->Id))
            all[nameOfFurniture(group)] = 1;
    return all;
}

void Ledger::LogEvent(const VTrackingArgs& args) {
    const Json& report = args.ToDic();
    if (args.Name == "coin_gain") _changes["coins"] += IntOf(report, "coinAward");
    if (args.Name == "coin_cost") _changes["coins"] -= IntOf(report, "cost");
    if (args.Name == "gem_gain") _changes["gems"] += IntOf(report, "gemAward");
    if (args.Name == "gem_cost") _changes["gems"] -= IntOf(report, "cost");
    if (args.Name == "iap_step" && TextOf(report, "step") == "executed") NotePurchase(TextOf(report, "productId"));
}

void Ledger::NotePurchase(const std::string& product) {
    auto row = IapTableEntryExtension::GetIapEntryByIdentifier(product);
    const bool isConsumable = static_cast<StoreProductType>(row->ProductType) == StoreProductType::Consumable;
    if (isConsumable && !isCountedAnew(row->Id)) ++_changes[Format("purchase {0}", row->Id)];
}

List<std::string> Ledger::Differences(Counts now) const {
    Counts due = _had;
    for (const auto& [what, change] : _changes)
        if (isCounted(what)) due[what] += change;
    for (const auto& [what, count] : now) due.try_emplace(what, isCounted(what) ? 0 : count);
    List<std::string> all;
    for (auto [what, count] : due) {
        if (what.starts_with("lent ")) continue;
        if (what.starts_with("furniture")) count = std::min<int64_t>(count, 1);  // what he has can be given again
        if (count < 0 || now[what] < count || (isCounted(what) && now[what] > count))
            all.push_back(Format("{0}: {1} where {2} are due", what, now[what], count));
    }
    return all;
}

std::string Ledger::Complaint() {
    const std::string player = VUserData::Current()->GetUserId();
    if (!_player.empty() && player != _player) Forget();  // this one has a record of his own
    const bool isSame = player == _player;
    _player = player;

    Counts now = Possessions();
    List<std::string> all;
    if (!_had.empty()) all = Differences(now);
    if (const int energy = VUserData::Current()->energyData->curValue(); energy < 0)
        all.push_back(Format("energy: {0}", energy));
    _changes.clear();
    if (_isWritten && isSame && now == _had) return Join(all, "\n");
    _had = std::move(now);
    _isWritten = true;
    Files::Write(_file, PrintJson({{"player", _player}, {"had", _had}}));
    return Join(all, "\n");
}
