/*
 * Reads tables again when the player's group or the files change, then brings what was derived
 * from them up to date. GetReloadTableList picks the tables, VTableManager loads them, and
 * finish() empties the query caches before it refreshes the localized strings. Both ways of
 * reloading share these steps; the asynchronous one runs them when its routine reports back, and
 * only then calls the callback. QueryCaches::kept is left alone throughout.
 */
#include "game/tables/VGameTableTools.h"

#include "game/palace/VPalaceStoryHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/tables/QueryCaches.h"
#include "game/ui/VLocalizationManager.h"

QueryCaches::Fresh QueryCaches::fresh;
QueryCaches::Kept QueryCaches::kept;

List<std::string> VGameTableTools::GetReloadTableList(int oldGroup, int newGroup) {
    const bool readsAll = oldGroup < 0;
    // Going from group 1 to group 2, a table is read again only if table_config gives it different
    // table groups for the two.
    auto comesFromElsewhere = [=](auto row) {
        return VTableManager::GetTableGroupByIndex(row, oldGroup) != VTableManager::GetTableGroupByIndex(row, newGroup);
    };
    List<std::string> names;
    for (auto row : VTableManager::GetTableConfig().entries)
        if (readsAll || comesFromElsewhere(row)) names.push_back(row->Id);
    // The settings, which each group may have of its own, whatever table_config says.
    for (const char* always : {"game_config", "feature", "change_group_config"}) names.push_back(always);
    return names;
}

static void finish() {
    VGameTableTools::Reset();
    VLocalizationManager::Instance()->UpdateStringTable();
}

void VGameTableTools::ReloadTables(const std::string& root, int oldGroup, int newGroup) {
    // A negative group counts as group 0. This comes first, so that the list is worked out for the
    // group that is really loaded.
    newGroup = std::max(newGroup, 0);
    VTableManager::ReloadTables(root, newGroup, GetReloadTableList(oldGroup, newGroup));
    finish();
}

void VGameTableTools::ReloadTablesAsync(const std::string& root, int oldGroup, int newGroup, Callback<> callback) {
    newGroup = std::max(newGroup, 0);
    auto reloaded = [callback] {
        finish();
        callback();
    };
    RoutineExtensions::Execute(
        VTableManager::ReloadTablesCo(root, newGroup, loose(reloaded), GetReloadTableList(oldGroup, newGroup)));
}

void VGameTableTools::Reset() {
    // Has to come before the two calls below, since the booster dictionaries live in fresh and
    // would be wiped again.
    QueryCaches::fresh = {};
    ReloadBoosterItemCfg();
    VPalaceStoryHelper::ReloadStoryCfg();
}

void VGameTableTools::ReloadBoosterItemCfg() {
    auto byBooster = [](const char* type) {
        Dict<std::string, Row<VTableItem::Entry>> items;
        for (auto item : VTableManager::GetItem().entries) {
            if (item->Type != type) continue;
            if (items.Has(item->TypeParam))
                Log::Error("item {0} is the {1} \"{2}\" again: the first counts", item->Id, type, item->TypeParam);
            else
                items[item->TypeParam] = item;
        }
        return items;
    };
    QueryCaches::fresh._boosters = byBooster("booster");
    QueryCaches::fresh._unlimitedBoosters = byBooster("unlimited_booster");
}
