#include "tests/journeys/Ledger.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VAccountManager.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

Ledger::Ledger(std::string file) : _file(std::move(file)) {
    const Json page = ParseJson(Files::Read(_file).value_or(""));
    _player = TextOf(page, "player");
    if (page.contains("had")) _had = page["had"].get<Counts>();
    VEventManager::Instance()->Listen<GameEvents::UserLoadRemote>([this](auto& e) {
        if (e.userChoice != VRecordMergeResult::UseServer) return;
        _changes.clear();
        _had = PossessionsOf(*VAccountManager::Instance()->userDataServer);
    });
}

void Ledger::Forget() {
    _had.clear();
    _changes.clear();
}

static bool isCountedAnew(int product) {  // whenever it is offered
    auto row = VTableManager::GetIapStoreByID(product);
    return row && row->Type == VGameTableTools::IAP_TYPE_LIMIT_REPAYPACK;
}

// Those of events and of the palace, for its next period.
static bool isToldAgain(const std::string& story) {
    auto row = VTableManager::GetStoryByID(story);
    return row && row->Trigger >= static_cast<int>(VStoryTriggerType::Event);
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
            if (group->decorated()) all[Format("furniture {0}", group->id())] = 1;
    }
    return all;
}

void Ledger::LogEvent(const VTrackingArgs& args) {
    const Json& report = args.ToDic();
    if (args.Name == "coin_gain") _changes["coins"] += IntOf(report, "coinAward");
    if (args.Name == "coin_cost") _changes["coins"] -= IntOf(report, "cost");
    if (args.Name == "gem_gain") _changes["gems"] += IntOf(report, "gemAward");
    if (args.Name == "gem_cost") _changes["gems"] -= IntOf(report, "cost");
    const std::string way = TextOf(report, "slot");
    const bool isFree = way == "unlimited" || way == "newer";
    if (args.Name == "booster_gain" || (args.Name == "booster_use" && !isFree))
        _changes["booster " + TextOf(report, "itemType")] += IntOf(report, "afterNum") - IntOf(report, "beforeNum");
}

std::string Ledger::Complaint() {
    const std::string player = VUserData::Current()->GetUserId();
    if (!_player.empty() && player != _player) Forget();  // this one has a record of his own
    const bool isSame = player == _player;
    _player = player;

    Counts now = Possessions();
    List<std::string> all;
    for (const auto& [what, count] : _had) {
        const int64_t due = count + _changes[what];
        const bool isCounted = what == "coins" || what == "gems";
        if (isCounted && now[what] > due)
            all.push_back(Format("{0}: {1} where only {2} are due", what, now[what], due));
        if (due < 0 || now[what] < due) all.push_back(Format("{0}: {1} where {2} are due", what, now[what], due));
    }
    if (const int energy = VUserData::Current()->energyData->curValue(); energy < 0)
        all.push_back(Format("energy: {0}", energy));
    _changes.clear();
    if (isSame && now == _had) return Join(all, "\n");
    _had = std::move(now);
    Files::Write(_file, PrintJson({{"player", _player}, {"had", _had}}));
    return Join(all, "\n");
}
