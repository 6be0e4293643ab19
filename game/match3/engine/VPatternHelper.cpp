#include "game/match3/engine/VPatternHelper.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3::VPatternHelper {

uint32_t GetNextRocketDelay(const VEraseMap& map, uint32_t tick) {
    const VSegmentConfig& ticks = VEraseConfig::segConfig();
    const uint32_t landing = std::max(tick + ticks.Square_Plane_Seg, map.counters.G_nextRocketTargetTick);
    map.counters.G_nextRocketTargetTick = landing + ticks.Square_Plane_Min_Explore_Interval_Seg;
    return landing - tick;
}

// ---- single messages ----
MsgPtr CreateEraseMsg(VMsgName msg, const VEraseMsg::Cells& elements, uint32_t segDelay, uint32_t segCount,
                      VElementLayer startLayer) {
    return NewMsg(
        {.msg = msg, .elements = elements, .startLayer = startLayer, .segDelay = segDelay, .segCount = segCount});
}

MsgPtr HoldElementMsg(VCoordinate co, uint32_t segCount) { return CreateEraseMsg(MSG_EMPTY, {co}, 0, segCount); }
MsgPtr SameLevelPattern(VCoordinate co, uint32_t groupId, uint32_t originId) {
    return NewMsg({.msg = MSG_OTHER_LEVEL_NOTIFY,
                   .elements = {co},
                   .center = co,
                   .group_id = groupId,
                   .origin_group_id = originId});
}

MsgPtr NeighborPattern(const VEraseMsg::Cells& cos, uint32_t groupId, uint32_t originId, int color) {
    return NewMsg({.msg = MSG_NEIGHBOR_NOTIFY,
                   .elements = cos,
                   .color = color,
                   .group_id = groupId,
                   .origin_group_id = originId});
}

void Neighbors::AddBeside(const VEraseCell& cell, const VEraseElement& hit) {
    auto isOpen = [](const VEraseCell* c) { return c && !c->Get(VElementLayer::SPIDER_NET); };
    if (!hit.pass_neighbor_msg || !isOpen(&cell)) return;
    color_ = hit.color;
    if (cells_.empty()) cells_.reserve(8);  // beside a match of three
    for (VDirection side : {VDirection::TOP, VDirection::BOTTOM, VDirection::LEFT, VDirection::RIGHT}) {
        const VCoordinate beside = cell.coordinate + side;
        if (isOpen(map_.GetAreaCell(beside)) && !cells_.Contains(beside)) cells_.push_back(beside);
    }
}

MsgPtr Neighbors::Notice(const VEraseMsg& cause) const {
    if (cells_.empty()) return nullptr;
    return NeighborPattern(cells_, cause.group_id, cause.origin_group_id, color_);
}

MsgPtr PassNeighborMsg(const VEraseMap& map, VCoordinate co, uint32_t delay, uint32_t groupId, uint32_t originId) {
    Cells neighbors;
    for (VDirection side : VEraseDefine::ALL_DIRS)
        if (map.IsInArea(co + side)) neighbors.push_back(co + side);
    MsgPtr message = NeighborPattern(neighbors, groupId, originId, 0);
    message->segDelay = delay;
    return message;
}

// A tap, a swap: what the player does starts a chain of its own.
static MsgPtr firstCause(const VEraseMap& map, VMsgName msg, VCoordinate co, bool hasJam = false) {
    const uint32_t id = map.counters.GetUniqueId();
    return NewMsg(
        {.msg = msg, .elements = {co}, .center = co, .hasJam = hasJam, .group_id = id, .origin_group_id = id});
}

MsgPtr SwapPattern(const VEraseMap& map, const VEraseElement& from, const VEraseElement& to) {
    const VEraseElement& special = VEraseDefine::IsSpecialElement(from.group) ? from : to;
    return firstCause(map, MSG_SWAP, special.coordinate, HasJamsInElements({&from, &to}));
}

MsgPtr DoubleTapPattern(const VEraseMap& map, VCoordinate co) { return firstCause(map, MSG_DOUBLE_TAP, co); }
MsgPtr BoomSetTapPattern(const VEraseMap& map, VCoordinate co) { return firstCause(map, MSG_BOOMSET_TAP, co); }
MsgPtr SpadeTapPattern(VCoordinate co, uint32_t delay) {
    return NewMsg({.msg = MSG_SPADE_TAP, .elements = {co}, .center = co, .segDelay = delay});
}

MsgPtr SpadeItemNormalPattern(VCoordinate co, uint32_t delay) {
    return CreateEraseMsg(MSG_SPADE_ITEM_NORMAL, {co}, delay);
}

MsgPtr BonusTime(VCoordinate co) { return CreateEraseMsg(MSG_BONUS_TIME, {co}); }
MsgPtr CreateJamPattern(const VEraseMsg::Cells& cos, VCoordinate center, uint32_t delay, VElementLayer startLayer) {
    return NewMsg(
        {.msg = MSG_CREATE_JAM, .elements = cos, .center = center, .startLayer = startLayer, .segDelay = delay});
}

MsgPtr SquareCombPattern(VCoordinate co, VMsgName msg, uint32_t delay, uint32_t originId) {
    return NewMsg({.msg = msg, .elements = {co}, .center = co, .segDelay = delay, .origin_group_id = originId});
}

MsgPtr EraseSquareSquare_SingleCell(VCoordinate co, uint32_t delay, uint32_t originId) {
    return SquareCombPattern(co, MSG_ROCKET_ERASE, delay, originId);
}

MsgPtr EnergyBomb(const VEraseMap& map, const VEraseElement& e) {
    auto* bomb = VMapPickeUtil::EneryBobm(map, e);
    if (!bomb) return nullptr;
    --bomb->energy;
    return firstCause(map, MSG_ENERGY_BOMB, bomb->coordinate);
}

MsgPtr EraseSpreadSandJar(const VEraseMap& map, VCoordinate center, uint32_t ignoreGroup) {
    Cells cells;
    if (map.IsInside(center) && !map.GetElement(center, VElementLayer::SAND)) cells.push_back(center);
    for (VCoordinate co : VMapPickeUtil::SquareSquareArea(map, center)) {
        const VEraseCell* cell = map.GetCell(co);
        if (co != center && !cell->HasSpreadBlcokElement() && !cell->Get(VElementLayer::SAND)) cells.push_back(co);
    }
    return NewMsg({.msg = MSG_CREATE_SPREAD_SAND,
                   .elements = cells,
                   .group_id = map.counters.GetUniqueId(),
                   .ignore_begin = ignoreGroup,
                   .ignore_end = ignoreGroup});
}

bool HasJamsInElements(std::initializer_list<const VEraseElement*> elements) {
    return std::ranges::any_of(elements,
                               [](const VEraseElement* e) { return e->currentCell && e->currentCell->hasJam; });
}

// ---- matches ----
// A match that touches jam spreads it over all its cells.
static MsgPtr AddMatchJamPattern(const VEraseMap& map, const VErasePattern& match) {
    auto jammed = std::ranges::find_if(match.elements, [&](VCoordinate co) {
        const VEraseCell* cell = map.GetCell(co);
        return cell && cell->hasJam;
    });
    if (jammed == match.elements.end()) return nullptr;
    const VEraseElement* target = map.GetCell(*jammed)->MsgTarget(VEraseDefine::MsgFromPattern(match.name));
    if (!target || !target->canMatch) return nullptr;
    return CreateJamPattern(match.elements, match.center, 0, VElementLayer::ROPE);
}

Msgs PatternMsgs(const VEraseMap& map, const List<VErasePattern>& patterns) {
    Msgs messages;
    for (const VErasePattern& match : patterns) {
        messages.push_back(NewMsg({.msg = VEraseDefine::MsgFromPattern(match.name),
                                   .name = match.name,
                                   .elements = match.elements,
                                   .center = match.center,
                                   .segCount = VEraseConfig::segConfig().Combie_Special_Seg,
                                   .group_id = map.counters.GetUniqueId()}));
        if (MsgPtr jam = AddMatchJamPattern(map, match)) messages.push_back(std::move(jam));
    }
    return messages;
}
}  // namespace VMatch3::VPatternHelper
