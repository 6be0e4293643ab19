#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/TableChange.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/tables/defs/VTableM3Msg.h"

namespace VMatch3::VMsgUtil {
using Type = VEraseMsgHandleType;
using Row = ::Row<VTableM3Msg::Entry>;
static_assert(static_cast<int>(MSG_PUDDING_ERASE) == VTableM3Msg::ID_PUDDING_ERASE, "message names are the columns");

// ---- actions ----
static void Ignore(VEraseElement&, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse&) {}

constexpr std::pair<VElementGroup, VMsgAction> _defaultActionMap[] = {
    {VElementGroup::EMPTY, Ignore},
    {VElementGroup::NORMAL, Normal},
    {VElementGroup::LINE_H, Line_H},
    {VElementGroup::LINE_V, Line_V},
    {VElementGroup::BOMB, Bomb},
    {VElementGroup::COLOR_ERASE, Color_Erase},
    {VElementGroup::SQUARE_ERASE, Square_Erase},
    {VElementGroup::BALLOON, Balloon},
    {VElementGroup::BALL, Balloon},
    {VElementGroup::COIN, Coin},
    {VElementGroup::BREAD_MACHINE, BreadMachine},
    {VElementGroup::COLLECTION_GEN, CollectionGen},
    {VElementGroup::DISH, Dish},
    {VElementGroup::ENERGY_BOMB, EnergyBomb},
    {VElementGroup::RAINBOW_CAKE, RainBowCake},
    {VElementGroup::GIFT_BOX, GiftBox},
    {VElementGroup::JAM_BAG, JamBag},
    {VElementGroup::BUBBLE_MACHINE, BubbleMachine},
    {VElementGroup::SHELL, Shell},
    {VElementGroup::SPREAD_SAND_JAR, SpreadSandJar},
    {VElementGroup::MATCH_BOMB, MatchBomb},
    {VElementGroup::ROPE_HEAD, RopeHead},
    {VElementGroup::MOUSE_HOLE, MouseHole},
    {VElementGroup::PACKING_BOX_BORDER, PackingBoxBorder},
    {VElementGroup::PACKING_BOX_CENTER, PackingBoxCenter},
    {VElementGroup::PAW, Paw},
    {VElementGroup::BUTTON_CHAIN, Button_Chain},
    {VElementGroup::PHONE, Phone},
};
constexpr std::pair<std::string_view, VMsgAction> _specialActionMap[] = {
    {"hold", Ignore},
    {"genBomb", GenBomb},
    {"genBombWithoutScore", GenBombWithoutScore},
    {"genLineH", GenLineH},
    {"genLineV", GenLineV},
    {"genColorErase", GenColorErase},
    {"genSquareErase", GenSquareErase},
    {"genJam", GenJam},
    {"turnSpecial", TurnSpecial},
    {"squareLineH", SquareLineH},
    {"squareLineV", SquareLineV},
    {"squareBomb", SquareBomb},
    {"magicTurnLineErase", MagicTurnLineErase},
    {"magicTurnBombErase", MagicTurnBombErase},
    {"magicTurnSquareErase", MagicTurnSquareErase},
    {"genSpreadSand", GenSpreadSand},
    {"ropeWithoutColor", RopeHeadWithoutColor},
    {"buttonChainTrigger", Button_Chain_Trigger},
};
template <class List, class Key> static VMsgAction find(const List& actions, const Key& key) {
    auto i = std::ranges::find(actions, key, [](auto& action) { return action.first; });
    return i == std::end(actions) ? nullptr : i->second;
}

// ---- the table ----
struct Reaction {
    Type type = Type::PASS;
    bool isDefault = false;
    VMsgAction handler = nullptr;  // none for an action that nobody knows

    Reaction() = default;
    Reaction(VElementGroup group, const std::string& action) {
        if (action.empty()) return;
        type = action == "ignore" ? Type::IGNORE : Type::DEAL;
        isDefault = action == "default";
        handler = isDefault ? find(_defaultActionMap, group) : find(_specialActionMap, action);
        if (isDefault && !handler) handler = Obstacle;
    }
};
constexpr auto columns = static_cast<size_t>(MSG_COUNT);
static struct {
    std::array<Row, static_cast<size_t>(VElementGroup::COUNT)> rows;
    std::array<std::array<Reaction, columns>, static_cast<size_t>(VElementGroup::COUNT)> reactions;
    std::array<bool, columns> otherLevel, neighbor, passed;
} table;

static const std::string& cell(const Row& row, VMsgName msg) {
    static const std::string none;
    bool isColumn = msg > MSG_NONE && msg <= MSG_PUDDING_ERASE;
    return row && isColumn ? row->strCol[static_cast<size_t>(msg)] : none;
}

static const Reaction& reaction(const VEraseElement& e, VMsgName msg) {
    return table.reactions[static_cast<size_t>(e.group)][static_cast<size_t>(msg)];
}

void LoadTable() {
    static const TableRow* seen;
    if (!NoticeChange(VTableManager::GetM3Msg(), seen)) return;
    auto row = [](const std::string& id) { return VTableManager::GetM3MsgByID(id); };
    for (size_t g = 0; g < table.rows.size(); ++g)
        table.rows[g] = row(VEraseDefine::GetGroupString(static_cast<VElementGroup>(g)));
    for (size_t m = 0; m < columns; ++m) {
        auto msg = static_cast<VMsgName>(m);
        for (size_t g = 0; g < table.rows.size(); ++g)
            table.reactions[g][m] = {static_cast<VElementGroup>(g), cell(table.rows[g], msg)};
        table.otherLevel[m] = cell(row("_notify_other_level"), msg) == "true";
        table.neighbor[m] = cell(row("_notify_neighbor"), msg) == "true";
        table.passed[m] = cell(row("_notify_msg_passed"), msg) == "true";
    }
}

const std::string& GetMsgAction(VElementGroup group, VMsgName msg) {
    return cell(table.rows[static_cast<size_t>(group)], msg);
}

Type MsgHandleType(const VEraseElement& e, VMsgName msg, int color) {
    Type type = reaction(e, msg).type;
    return type == Type::DEAL && !e.CanHandleMsgExt(msg, color) ? Type::IGNORE : type;
}

bool ShouldNotifyOtherLv(VMsgName msg) { return table.otherLevel[static_cast<size_t>(msg)]; }
bool ShouldNotifyNeighbor(VMsgName msg) { return table.neighbor[static_cast<size_t>(msg)]; }
bool ShouldMsgPassed(VMsgName msg) { return table.passed[static_cast<size_t>(msg)]; }

// ---- dispatch ----
// False when a chain of blasts with this first cause has hit the element a moment ago.
static bool noteOrigin(VEraseElement& e, uint32_t origin, const VEraseFlow& flow) {
    const auto& settings = flow.runtime().extraMapData;
    if (flow.isEditor() || !settings || !settings->EnableMultiEraseCD) return true;
    uint32_t tick = flow.timeline().CurrentTick();
    bool isNew = flow.IsForecasting() ? e.HandleOriginMsgSimulate(origin, tick) : e.HandleOriginMsg(origin, tick);
    if (flow.IsForecasting())
        e.ClearOriginMsgSimulate(tick);
    else
        e.ClearOriginMsg(tick);
    return isNew;
}

void SendMsg(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& response) {
    const Reaction& r = reaction(e, m.msg);
    if (r.type != Type::DEAL) return;
    // Both checks note the message, also when the other one refuses it.
    bool isAccepted = !r.isDefault || noteOrigin(e, m.origin_group_id, flow);
    if (!e.HandleMsg(m.group_id)) return;
    if (!r.handler) return Log::Error("No msg action: {0}, group: {1}", GetMsgAction(e.group, m.msg), e.group);
    if (!isAccepted) return;
    r.handler(e, m, flow, response);
    if (!flow.IsForecasting()) flow.eraseMap().presetPlaneTargets.Remove(e.coordinate);
}

void MsgPassed(VCoordinate co, const VEraseFlow& flow, VEraseMsgResponse& response) {
    VEraseElement* top = flow.eraseMap().GetTopElement(co);
    if (top && (top->group == VElementGroup::MOUSE_HOLE || top->group == VElementGroup::BREAD_MACHINE))
        response.Animate(flow.prefinedAnim().PlayElementAnimation(*top, "4_Click"));
}
}  // namespace VMatch3::VMsgUtil
