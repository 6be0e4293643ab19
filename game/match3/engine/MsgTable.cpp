#include "game/match3/engine/TableChange.h"
#include "game/match3/engine/VMsgUtil.h"
#include "game/tables/VTableManager.h"

namespace VMatch3::VMsgUtil {
using Type = VEraseMsgHandleType;
using Row = ::Row<VTableM3Msg::Entry>;
static_assert(static_cast<int>(MSG_PUDDING_ERASE) == VTableM3Msg::ID_PUDDING_ERASE, "message names are the columns");

constexpr auto columns = static_cast<size_t>(MSG_COUNT);
static struct {
    std::array<Row, static_cast<size_t>(VElementGroup::COUNT)> rows;
    std::array<std::array<Type, columns>, static_cast<size_t>(VElementGroup::COUNT)> types;
    std::array<bool, columns> otherLevel, neighbor, passed;
} table;

static const std::string& cell(const Row& row, VMsgName msg) {
    static const std::string none;
    bool isColumn = msg > MSG_NONE && msg <= MSG_PUDDING_ERASE;
    return row && isColumn ? row->strCol[static_cast<size_t>(msg)] : none;
}

void LoadTable() {
    static const TableRow* seen;
    if (!HasChanged(VTableManager::GetM3Msg(), seen)) return;
    auto row = [](const std::string& id) { return VTableManager::GetM3MsgByID(id); };
    for (size_t g = 0; g < table.rows.size(); ++g)
        table.rows[g] = row(VEraseDefine::GetGroupString(static_cast<VElementGroup>(g)));
    for (size_t m = 0; m < columns; ++m) {
        auto msg = static_cast<VMsgName>(m);
        for (size_t g = 0; g < table.rows.size(); ++g) {
            const std::string& action = cell(table.rows[g], msg);
            table.types[g][m] = action.empty() ? Type::PASS : action == "ignore" ? Type::IGNORE : Type::DEAL;
        }
        table.otherLevel[m] = cell(row("_notify_other_level"), msg) == "true";
        table.neighbor[m] = cell(row("_notify_neighbor"), msg) == "true";
        table.passed[m] = cell(row("_notify_msg_passed"), msg) == "true";
    }
}

const std::string& GetMsgAction(VElementGroup group, VMsgName msg) {
    return cell(table.rows[static_cast<size_t>(group)], msg);
}
Type MsgHandleType(const VEraseElement& e, VMsgName msg, int color) {
    Type type = table.types[static_cast<size_t>(e.group)][static_cast<size_t>(msg)];
    return type == Type::DEAL && !e.CanHandleMsgExt(msg, color) ? Type::IGNORE : type;
}
bool ShouldNotifyOtherLv(VMsgName msg) { return table.otherLevel[static_cast<size_t>(msg)]; }
bool ShouldNotifyNeighbor(VMsgName msg) { return table.neighbor[static_cast<size_t>(msg)]; }
bool ShouldMsgPassed(VMsgName msg) { return table.passed[static_cast<size_t>(msg)]; }
}  // namespace VMatch3::VMsgUtil
