#include "game/playerdata/ItemKind.h"
#include "game/runtime/GameUtils.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/VTableEntryUtils.h"

namespace Tables = VTableManager;

int ItemQueries::GetItemId(VItemType type, const std::string& param) {
    return Remember(QueryCaches::fresh._itemTableCache, NameOf(type) + param, [&] {
        auto item = First(Tables::GetItem().entries, [&, name = Lower(NameOf(type))](auto item) {
            return item->Type == name && item->TypeParam == param;
        });
        return item ? item->Id : 0;
    });
}

int ItemQueries::GetItemIdOfType(VItemType type) { return ItemKind::Of(type).itemId; }
std::string ItemQueries::GetItemIcon(int itemId) {
    if (auto item = Tables::GetItemByID(itemId)) return item->Icon;
    Log::Error("Item {0} is not existing", itemId);
    return {};
}

Row<VTableBooster::Entry> ItemQueries::GetBoosterForItem(int itemId) {
    auto item = Tables::GetItemByID(itemId);
    return item && item->Type == "booster" ? Tables::GetBoosterByID(item->TypeParam) : nullptr;
}

Row<VTableItem::Entry> ItemQueries::GetBoosterItemCfg(VItemType type, const std::string& booster) {
    if (!QueryCaches::fresh._boosters) VGameTableTools::ReloadBoosterItemCfg();
    if (type == VItemType::BOOSTER) return QueryCaches::fresh._boosters->Get(booster);
    if (type == VItemType::UNLIMITED_BOOSTER) return QueryCaches::fresh._unlimitedBoosters->Get(booster);
    return nullptr;
}

static int itemFor(const char* type, int id) {
    auto item = First(Tables::GetItem().entries,
                      [&](auto item) { return item->Type == type && ParseInt(item->TypeParam) == id; });
    return item ? item->Id : -1;
}

int ItemQueries::GetItemIdForHeadSculpture(int id) { return itemFor("head_sculpture", id); }
int ItemQueries::GetItemIdForHeadFrame(int id) { return itemFor("head_frame", id); }

std::string ItemQueries::GetAvatarIconPath(Row<VTableItem::Entry> item) {
    auto picture = Tables::GetHeadSculptureByID(GameUtils::TryToConvertStringToInt(item->TypeParam));
    return picture ? picture->PicRes : "";
}

bool ItemQueries::IsAvatarTemplate(const std::string& path, std::string& fileName) {
    auto parts = Split(path, '/');
    fileName = parts.size() < 3 ? "" : parts.back();
    return parts.size() >= 3 && parts[2] == "templates";
}

template <class Table, class F> static int highestDefault(const Table& table, F fits) {
    auto best = Greatest(&Table::Entry::Order, Where(table.entries, [&](auto row) {
        return VTableEntryUtils::IsDefaultType(row) && row->Order >= 0 && fits(row);
    }));
    return best ? best->Id : 0;
}

int ItemQueries::GetDefaultHeadIconId() { return highestDefault(Tables::GetHeadSculpture(), EveryRow()); }
int ItemQueries::GetDefaultHeadFrameId(const std::string& type) {
    return highestDefault(Tables::GetHeadFrame(), [&](auto frame) { return frame->Type == type; });
}
