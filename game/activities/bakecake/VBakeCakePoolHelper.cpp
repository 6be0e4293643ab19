#include "game/activities/bakecake/VBakeCakePoolHelper.h"

#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/tables/defs/VTableBakeCakeWeight.h"

using Cake = Row<VTableBakeCakeWeight::Entry>;

static VBakeCakeEventData& record() { return *VBakeCakeHelper::EventData(); }

static Cake rowOf(int cakeId) {
    Cake cake = VTableManager::GetBakeCakeWeightByID(cakeId);
    if (!cake) Log::Error("<BakeCake> Entry is Null for `{0}'!", cakeId);
    return cake;
}

void VBakeCakePoolHelper::InitPool() {
    auto event = VBakeCakeHelper::CurrentEventCfg();
    if (!event) return Log::Error("<BakeCake> No Valid BakeCake Event Running!");
    const std::string type = event->GetEventParamByIndex(1);
    if (type.empty()) return Log::Error("<BakeCake> Invalid BakeCake Event Type for Event Entry `{0}'", event->Id);
    Log::Info("<BakeCake> Init Cake Pool!");
    Dict<int, int> pool;
    for (Cake cake : VTableManager::GetBakeCakeWeight().entries) {
        if (cake->BakeCakeType != type) continue;
        pool[cake->Id] = record().LevelPassNum() >= cake->GetLevelLimit ? cake->CakeNum : -1;
        Log::Info("<BakeCake> Add Cake to Pool: Id `{0}' - Num `{1}'!", cake->Id, pool[cake->Id]);
    }
    record().FillPool(pool);
}

void VBakeCakePoolHelper::FillAnew() {
    record().ClearPassNum();
    InitPool();
}

void VBakeCakePoolHelper::UpdateCakePool(bool ignoreLevel) {
    List<Cake> unlocked;
    for (auto& [cakeId, count] : record().CakePool())
        if (Cake cake = count < 0 ? rowOf(cakeId) : nullptr;
            cake && (ignoreLevel || record().LevelPassNum() >= cake->GetLevelLimit))
            unlocked.push_back(cake);
    if (unlocked.empty()) return;
    Log::Info("<BakeCake> Update CakePool On Level `{0}'.", record().LevelPassNum());
    if (ignoreLevel) Log::Info("<BakeCake> Error-Proofing Mechanism Triggered!");
    for (Cake cake : unlocked) {
        record().SetInPool(cake->Id, cake->CakeNum);
        Log::Info("<BakeCake> Add Cake to Pool: Id `{0}' - Num `{1}'.", cake->Id, cake->CakeNum);
    }
}

// The pool may have been filled since a cake was drawn: the player has it all the same.
void VBakeCakePoolHelper::TakeCake(int cakeId) {
    if (!record().CakePool().Has(cakeId)) return Log::Info("<BakeCake> No Cake `{0}' in CakePool!", cakeId);
    const int left = record().CakePool().Get(cakeId) - 1;
    if (left < 0) return Log::Info("<BakeCake> No Cake `{0}' Left in CakePool!", cakeId);
    record().SetInPool(cakeId, left);
    Log::Info("<BakeCake> Cake `{0}' Taken from CakePool, Left `{1}'.", cakeId, left);
    if (IsPoolEmpty()) UpdateCakePool(true);
}

bool VBakeCakePoolHelper::IsPoolEmpty() {
    for (auto& [cakeId, count] : record().CakePool())
        if (count > 0) return false;
    return true;
}

int VBakeCakePoolHelper::PickCake() {
    List<int> cakes, weights;
    for (auto& [cakeId, count] : record().CakePool())
        if (Cake cake = count > 0 ? rowOf(cakeId) : nullptr) {
            cakes.push_back(cakeId);
            weights.push_back(cake->Weight);
        }
    if (cakes.empty()) return 0;
    const int picked = GameUtils::RandomElementByWeight(cakes, weights);
    Log::Info("<BakeCake> Pick Cake Result: `{0}'.", picked);
    return picked;
}

// ---- for testers ----

std::string VBakeCakePoolHelper::DumpPick() {
    FillAnew();
    std::string drawn;
    while (!IsPoolEmpty()) {
        const int cakeId = PickCake();
        if (cakeId == 0) break;
        record().PassLevel();
        UpdateCakePool(false);
        TakeCake(cakeId);
        drawn += (drawn.empty() ? "" : ", ") + std::to_string(cakeId);
    }
    return drawn;
}

std::string VBakeCakePoolHelper::DumpPool() {
    std::string text = "Dump CakePool";
    for (auto& [cakeId, count] : record().CakePool()) {
        auto cake = VTableManager::GetBakeCakeWeightByID(cakeId);
        if (count > 0 && cake)
            text += Format("\n{0}: *{1} ({2})", cakeId, count, DebugCakeWeight.Get(cakeId, cake->Weight));
    }
    return text;
}
