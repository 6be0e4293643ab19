#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/TableChange.h"
#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3::VMsgUtil {
using Type = VEraseMsgHandleType;
using Row = ::Row<VTableM3Msg::Entry>;
using G = VElementGroup;
static_assert(static_cast<int>(MSG_PUDDING_ERASE) == VTableM3Msg::ID_PUDDING_ERASE, "message names are the columns");

// ---- actions ----
static void Ignore(VEraseElement&, const VEraseMsg&, VEraseFlow&, VEraseMsgResponse&) {}

constexpr std::pair<G, VMsgAction> _defaultActionMap[] = {
    {G::EMPTY, Ignore},
    {G::NORMAL, Normal},
    {G::LINE_H, Line_H},
    {G::LINE_V, Line_V},
    {G::BOMB, Bomb},
    {G::COLOR_ERASE, Color_Erase},
    {G::SQUARE_ERASE, Square_Erase},
    {G::BALLOON, Balloon},
    {G::BALL, Balloon},
    {G::COIN, Coin},
    {G::BREAD_MACHINE, BreadMachine},
    {G::COLLECTION_GEN, CollectionGen},
    {G::DISH, Dish},
    {G::ENERGY_BOMB, EnergyBomb},
    {G::RAINBOW_CAKE, RainBowCake},
    {G::GIFT_BOX, GiftBox},
    {G::JAM_BAG, JamBag},
    {G::BUBBLE_MACHINE, BubbleMachine},
    {G::SHELL, Shell},
    {G::SPREAD_SAND_JAR, SpreadSandJar},
    {G::MATCH_BOMB, MatchBomb},
    {G::ROPE_HEAD, RopeHead},
    {G::MOUSE_HOLE, MouseHole},
    {G::PACKING_BOX_BORDER, PackingBoxBorder},
    {G::PACKING_BOX_CENTER, PackingBoxCenter},
    {G::PAW, Paw},
    {G::BUTTON_CHAIN, Button_Chain},
    {G::PHONE, Phone},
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
    Reaction(G group, const std::string& action) {
        if (action.empty()) return;
        type = action == "ignore" ? Type::IGNORE : Type::DEAL;
        isDefault = action == "default";
        if (!isDefault)
            handler = find(_specialActionMap, action);
        else
            handler = IsPlainObstacle(group) ? Obstacle : find(_defaultActionMap, group);
    }
};
constexpr auto columns = static_cast<size_t>(MSG_COUNT);
static struct {
    std::array<Row, static_cast<size_t>(G::COUNT)> rows;
    std::array<std::array<Reaction, columns>, static_cast<size_t>(G::COUNT)> reactions;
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
    if (!HasChanged(VTableManager::GetM3Msg(), seen)) return;
    auto row = [](const std::string& id) { return VTableManager::GetM3MsgByID(id); };
    for (size_t g = 0; g < table.rows.size(); ++g) table.rows[g] = row(VEraseDefine::GetGroupString(static_cast<G>(g)));
    for (size_t m = 0; m < columns; ++m) {
        auto msg = static_cast<VMsgName>(m);
        for (size_t g = 0; g < table.rows.size(); ++g)
            table.reactions[g][m] = {static_cast<G>(g), cell(table.rows[g], msg)};
        table.otherLevel[m] = cell(row("_notify_other_level"), msg) == "true";
        table.neighbor[m] = cell(row("_notify_neighbor"), msg) == "true";
        table.passed[m] = cell(row("_notify_msg_passed"), msg) == "true";
    }
}

const std::string& GetMsgAction(G group, VMsgName msg) { return cell(table.rows[static_cast<size_t>(group)], msg); }
Type MsgHandleType(const VEraseElement& e, VMsgName msg, int color) {
    Type type = reaction(e, msg).type;
    return type == Type::DEAL && !e.CanHandleMsgExt(msg, color) ? Type::IGNORE : type;
}
bool ShouldNotifyOtherLv(VMsgName msg) { return table.otherLevel[static_cast<size_t>(msg)]; }
bool ShouldNotifyNeighbor(VMsgName msg) { return table.neighbor[static_cast<size_t>(msg)]; }
bool ShouldMsgPassed(VMsgName msg) { return table.passed[static_cast<size_t>(msg)]; }

// ---- dispatch ----
// A chain of blasts that began with one cause hits an element once in a while only.
static bool accepts(VEraseElement& e, uint32_t origin, const VEraseFlow& flow) {
    const auto& settings = flow.runtime->extraMapData;
    if (flow.isEditor || !settings || !settings->EnableMultiEraseCD) return true;
    uint32_t tick = flow.timeline.CurrentTick();
    bool isNew = flow.IsForecasting ? e.HandleOriginMsgSimulate(origin, tick) : e.HandleOriginMsg(origin, tick);
    flow.IsForecasting ? e.ClearOriginMsgSimulate(tick) : e.ClearOriginMsg(tick);
    return isNew;
}

void SendMsg(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& response) {
    const Reaction& r = reaction(e, m.msg);
    if (r.type != Type::DEAL) return;
    bool isAccepted = !r.isDefault || accepts(e, m.origin_group_id, flow);
    if (!e.HandleMsg(m.group_id)) return;
    if (!r.handler || !isAccepted)
        return Log::Error("No msg action: {0}, group: {1}", GetMsgAction(e.group, m.msg), e.group);
    r.handler(e, m, flow, response);
    if (!flow.IsForecasting) flow.eraseMap->presetPlaneTargets.Remove(e.coordinate);
}

void MsgPassed(VCoordinate co, const VEraseFlow& flow, VEraseMsgResponse& response) {
    VEraseElement* top = flow.eraseMap->GetTopElement(co);
    if (top && (top->group == G::MOUSE_HOLE || top->group == G::BREAD_MACHINE))
        response.Animate(flow.prefinedAnim->PlayElementAnimation(*top, "4_Click"));
}
}  // namespace VMatch3::VMsgUtil
