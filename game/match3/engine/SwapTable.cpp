#include "game/match3/engine/TableChange.h"
#include "game/match3/engine/VSwapOverUtil.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableM3Swap.h"

namespace VMatch3::VSwapOverUtil {
constexpr auto groups = static_cast<size_t>(VElementGroup::COUNT);
static std::array<std::array<const std::string*, groups>, groups> actions;

void LoadTable() {
    static const TableRow* seen;
    auto& table = VTableManager::GetM3Swap();
    if (!NoticeChange(table, seen)) return;
    std::array<int, groups> columns;  // few groups have one
    for (size_t t = 0; t < groups; ++t) columns[t] = table.ColumnIndex("ID_" + NameOf(static_cast<VElementGroup>(t)));
    for (size_t f = 0; f < groups; ++f) {
        auto row = table.GetEntryByID(VEraseDefine::GetGroupString(static_cast<VElementGroup>(f)));
        for (size_t t = 0; t < groups; ++t) {
            const std::string* cell = row && columns[t] > 0 ? &row->strCol[static_cast<size_t>(columns[t])] : nullptr;
            const bool isDefault = !cell || cell->empty() || *cell == DEFAULT_ACTION;
            actions[f][t] = isDefault ? &DEFAULT_ACTION : cell;
        }
    }
}

const std::string& GetActionName(VElementGroup dragged, VElementGroup other) {
    return *actions[static_cast<size_t>(dragged)][static_cast<size_t>(other)];
}

bool HasAction(VElementGroup dragged, VElementGroup other) { return &GetActionName(dragged, other) != &DEFAULT_ACTION; }
}  // namespace VMatch3::VSwapOverUtil
