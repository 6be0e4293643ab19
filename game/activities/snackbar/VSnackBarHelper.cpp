#include "game/activities/snackbar/VSnackBarHelper.h"

#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableSnackMaterial.h"
#include "game/tables/queries/Search.h"

Ptr<VSnackBarEventData> VSnackBarHelper::EventData() { return VUserData::Current()->SnackBarData.get(); }

Row<VTableSnackBar::Entry> VSnackBarHelper::SnackBarCfg() {
    auto event = CurrentEventCfg();
    if (!event) {
        Log::Error("[VSnackBarHelper] CurrentEvent == null!");
        return nullptr;
    }
    int id = 0;
    if (!TryParse(event->GetEventParamByIndex(1), id))
        Log::Error("[VSnackBarHelper] CurrentEvent.EventParam not a int!");
    return VTableManager::GetSnackBarByID(id);
}

// ---- the dishes of the day ----

int VSnackBarHelper::CookLimit() {
    auto bar = SnackBarCfg();
    return bar ? bar->GetCookLimitByIndex(EventData()->TargetLevel()) : 0;
}

int VSnackBarHelper::TargetChest() { return SnackBarCfg()->GetCookChestByIndex(EventData()->TargetLevel()); }

bool VSnackBarHelper::IsReachTheTarget() {
    const int cooked = EventData()->TodayFoodCount();  // may move on to another target
    return SnackBarCfg() && cooked >= CookLimit();
}

bool VSnackBarHelper::IsShopOpen() { return IsEventRunning() && !IsReachTheTarget() && !EventData()->TakeReward(); }

// ---- what a level brings ----

VSnackBarHelper::RandomResult VSnackBarHelper::GenerateRecipeMaterial() {
    constexpr int materials = 5;  // the rows 1 to 5 of snack_material
    auto bar = SnackBarCfg();
    RandomResult drop{.Id = Random::Range(1, materials + 1),
                      .Count = Random::Range(bar->LevelDropMin, bar->LevelDropMax + 1)};
    Log::Info("[SnackBarHelper] GenerateRecipeMaterial: materId:{0},materCount:{1}", drop.Id, drop.Count);
    return drop;
}

std::string VSnackBarHelper::PictureOf(int materialId) {
    return GetResPath(VTableManager::GetSnackMaterialByID(materialId)->DetailIcon);
}

void VSnackBarHelper::CollectRecipeMaterial(int id, int count, const std::string& levelUuid) {
    Log::Info("[SnackBarHelper] CollectRecipeMaterial: id:{0},count:{1}", id, count);
    const int after = EventData()->GainMaterial(id, count);
    Send<SnackBarEvents::ShopMaterialChanged>();
    Send(BiEvents::VGB_SnackBar_CookingGain::Create(CurrentEventId(), EventData()->UniqueId(), levelUuid, id, count,
                                                    after));
}

// ---- what can be cooked ----

List<VSnackBarHelper::Ingredient> VSnackBarHelper::MaterialsOf(Recipe recipe) {
    List<Ingredient> lines;
    for (int i = 0; i < recipe->MaterialIdCount; ++i)
        if (recipe->MaterialId[i] != 0 && recipe->MaterialNum[i] != 0)
            lines.push_back({recipe->MaterialId[i], recipe->MaterialNum[i]});
    return lines;
}

bool VSnackBarHelper::IsMaterialEnough(Recipe recipe, const Stock& stock) {
    return std::ranges::all_of(MaterialsOf(recipe),
                               [&](const Ingredient& line) { return stock.Get(line.id) >= line.units; });
}

bool VSnackBarHelper::HaveRecipeToCook() {
    const Stock stock = EventData()->GetMaterialCopy();
    return bool(
        First(VTableManager::GetSnackRecipe().entries, [&](auto recipe) { return IsMaterialEnough(recipe, stock); }));
}

bool VSnackBarHelper::HaveEnoughMaterialForTarget() {
    constexpr int mostForSearch = 10;  // for more dishes, the stock has to suffice whichever he cooks
    if (!SnackBarCfg()) {
        Log::Info("[SnackBarHelper] HaveEnoughMaterial SnackBarCfg == null!");
        return false;
    }
    const int cooked = EventData()->TodayFoodCount();
    const int missing = CookLimit() - cooked;
    Stock stock = EventData()->GetMaterialCopy();
    return missing > mostForSearch ? CoversEachRecipe(missing, stock) : CanCook(missing, stock, 0);
}

bool VSnackBarHelper::CoversEachRecipe(int times, const Stock& stock) {
    for (auto recipe : VTableManager::GetSnackRecipe().entries)
        for (const Ingredient& line : MaterialsOf(recipe))
            if (stock.Get(line.id) < times * line.units) return false;
    return true;
}

static int timesCookable(const List<VSnackBarHelper::Ingredient>& lines, const VSnackBarHelper::Stock& stock,
                         int most) {
    for (const auto& line : lines) most = std::min(most, stock.Get(line.id) / line.units);
    return most;
}

// How many of each dish, not in which order: the home screen's button asks this, and orders are millions.
bool VSnackBarHelper::CanCook(int dishes, Stock& stock, int firstRecipe) {
    const auto& recipes = VTableManager::GetSnackRecipe().entries;
    if (dishes < 1) return true;
    if (firstRecipe >= recipes.Count()) return false;
    const auto lines = MaterialsOf(recipes[firstRecipe]);
    const int most = timesCookable(lines, stock, dishes);
    if (most == dishes) return true;
    if (firstRecipe == recipes.Count() - 1) return false;
    for (const Ingredient& line : lines) stock[line.id] -= most * line.units;
    for (int times = most; times >= 0; --times) {
        if (CanCook(dishes - times, stock, firstRecipe + 1)) return true;
        if (times == 0) break;
        for (const Ingredient& line : lines) stock[line.id] += line.units;
    }
    return false;
}
