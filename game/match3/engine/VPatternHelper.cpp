#include "game/match3/engine/VPatternHelper.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3::VPatternHelper {

static MsgPtr make(VEraseMsg m) { return MsgPtr::Make(std::move(m)); }
static bool hasJam(const VEraseMap& map, VCoordinate co) {
    const VEraseCell* cell = map.GetCell(co);
    return cell && cell->hasJam;
}
static bool canSpreadJam(const VEraseMap& map, VCoordinate co) {
    const VEraseCell* cell = map.GetCell(co);
    return cell && cell->canSpreadJam;
}

uint32_t GetNextRocketDelay(const VEraseMap& map, uint32_t tick) {
    uint32_t landing = std::max(tick + VEraseConfig::segConfig().Square_Plane_Seg, map.counters.G_nextRocketTargetTick);
    map.counters.G_nextRocketTargetTick = landing + VEraseConfig::segConfig().Square_Plane_Min_Explore_Interval_Seg;
    return landing - tick;
}

// ---- single messages ----
MsgPtr CreateEraseMsg(VMsgName msg, Cells elements, uint32_t segDelay, uint32_t segCount, VElementLayer startLayer) {
    return make({.msg = msg,
                 .elements = std::move(elements),
                 .startLayer = startLayer,
                 .segDelay = segDelay,
                 .segCount = segCount});
}
MsgPtr HoldElementMsg(VCoordinate co, uint32_t segCount) { return CreateEraseMsg(MSG_EMPTY, {co}, 0, segCount); }
MsgPtr SameLevelPattern(VCoordinate co, uint32_t groupId, uint32_t originId) {
    return make({.msg = MSG_OTHER_LEVEL_NOTIFY,
                 .elements = {co},
                 .center = co,
                 .group_id = groupId,
                 .origin_group_id = originId});
}
MsgPtr NeighborPattern(Cells cos, uint32_t groupId, uint32_t originId, int color) {
    return make({.msg = MSG_NEIGHBOR_NOTIFY,
                 .elements = std::move(cos),
                 .color = color,
                 .group_id = groupId,
                 .origin_group_id = originId});
}
void Neighbors::AddBeside(const VEraseCell& cell, const VEraseElement& hit) {
    auto isOpen = [](const VEraseCell* c) { return c && !c->Get(VElementLayer::SPIDER_NET); };
    if (!hit.pass_neighbor_msg || !isOpen(&cell)) return;
    color_ = hit.color;
    for (VDirection d : {VDirection::TOP, VDirection::BOTTOM, VDirection::LEFT, VDirection::RIGHT})
        if (isOpen(map_.GetAreaCell(cell.coordinate + d))) cells_.Add(cell.coordinate + d);
}
MsgPtr Neighbors::Notice(const VEraseMsg& cause) const {
    if (cells_.Empty()) return nullptr;
    return NeighborPattern({cells_.begin(), cells_.end()}, cause.group_id, cause.origin_group_id, color_);
}
MsgPtr PassNeighborMsg(const VEraseMap& map, VCoordinate co, uint32_t delay, uint32_t groupId, uint32_t originId) {
    Cells neighbors;
    for (VDirection d : VEraseDefine::ALL_DIRS)
        if (map.IsInArea(co + d)) neighbors.push_back(co + d);
    MsgPtr m = NeighborPattern(std::move(neighbors), groupId, originId, 0);
    m->segDelay = delay;
    return m;
}
// A tap, a swap: what the player does starts a chain of its own.
static MsgPtr firstCause(const VEraseMap& map, VMsgName msg, VCoordinate co, bool hasJam = false) {
    uint32_t id = map.counters.GetUniqueId();
    return make({.msg = msg, .elements = {co}, .center = co, .hasJam = hasJam, .group_id = id, .origin_group_id = id});
}
MsgPtr SwapPattern(const VEraseMap& map, const VEraseElement& from, const VEraseElement& to) {
    const VEraseElement& special = VEraseDefine::IsSpecialElement(from.group) ? from : to;
    return firstCause(map, MSG_SWAP, special.coordinate, HasJamsInElements({&from, &to}));
}
MsgPtr DoubleTapPattern(const VEraseMap& map, VCoordinate co) { return firstCause(map, MSG_DOUBLE_TAP, co); }
MsgPtr BoomSetTapPattern(const VEraseMap& map, VCoordinate co) { return firstCause(map, MSG_BOOMSET_TAP, co); }
MsgPtr SpadeTapPattern(VCoordinate co, uint32_t delay) {
    return make({.msg = MSG_SPADE_TAP, .elements = {co}, .center = co, .segDelay = delay});
}
MsgPtr SpadeItemNormalPattern(VCoordinate co, uint32_t delay) {
    return CreateEraseMsg(MSG_SPADE_ITEM_NORMAL, {co}, delay);
}
MsgPtr BonusTime(VCoordinate co) { return CreateEraseMsg(MSG_BONUS_TIME, {co}); }
MsgPtr CreateJamPattern(Cells cos, VCoordinate center, uint32_t delay, VElementLayer startLayer) {
    return make({.msg = MSG_CREATE_JAM,
                 .elements = std::move(cos),
                 .center = center,
                 .startLayer = startLayer,
                 .segDelay = delay});
}
MsgPtr SquareCombPattern(VCoordinate co, VMsgName msg, uint32_t delay, uint32_t originId) {
    return make({.msg = msg, .elements = {co}, .center = co, .segDelay = delay, .origin_group_id = originId});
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
bool HasJamsInElements(std::initializer_list<const VEraseElement*> elements) {
    return std::ranges::any_of(elements,
                               [](const VEraseElement* e) { return e->currentCell && e->currentCell->hasJam; });
}

// ---- matches ----
// A match that touches jam spreads it over all its cells.
static MsgPtr AddMatchJamPattern(const VEraseMap& map, const VErasePattern& p) {
    auto jammed = std::ranges::find_if(p.elements, [&](VCoordinate co) { return hasJam(map, co); });
    if (jammed == p.elements.end()) return nullptr;
    const VEraseElement* target = map.GetCell(*jammed)->MsgTarget(VEraseDefine::MsgFromPattern(p.name));
    return target && target->canMatch ? CreateJamPattern(p.elements, p.center, 0, VElementLayer::ROPE) : nullptr;
}
Msgs PatternMsgs(const VEraseMap& map, const List<VErasePattern>& patterns) {
    Msgs messages;
    for (auto& p : patterns) {
        messages.push_back(make({.msg = VEraseDefine::MsgFromPattern(p.name),
                                 .name = p.name,
                                 .elements = p.elements,
                                 .center = p.center,
                                 .segCount = VEraseConfig::segConfig().Combie_Special_Seg,
                                 .group_id = map.counters.GetUniqueId()}));
        if (MsgPtr jam = AddMatchJamPattern(map, p)) messages.push_back(std::move(jam));
    }
    return messages;
}

// ---- waves ----
namespace {
// The hits of a wave have everything in common but their cell and its delay.
struct Wave {
    VMsgName msg;
    uint32_t segCount = 0;
    uint32_t originId = 0;
    uint32_t groupId = 0;
    Msgs messages{};

    void CausedBy(uint32_t origin) { originId = origin ? origin : groupId; }
    void Hit(VCoordinate co, uint32_t delay) {
        messages.push_back(CreateEraseMsg(msg, {co}, delay, segCount));
        messages.back()->group_id = groupId;
        messages.back()->origin_group_id = originId;
    }
    void Jam(VCoordinate co, uint32_t delay, uint32_t count = 0) {
        messages.push_back(CreateEraseMsg(MSG_CREATE_JAM, {co}, delay, count));
    }
};
uint32_t columns(VCoordinate a, VCoordinate b) { return static_cast<uint32_t>(std::abs(a.x - b.x)); }
uint32_t rows(VCoordinate a, VCoordinate b) { return static_cast<uint32_t>(std::abs(a.y - b.y)); }
uint32_t ringTicks(VCoordinate a, VCoordinate b) {  // a blast runs in circles
    return static_cast<uint32_t>(
        RoundToInt(VEraseConfig::segConfig().BOMB_ERASE_GAP_SEG * std::hypot(a.x - b.x, a.y - b.y)));
}
}  // namespace

// One arm of a stripe. It carries on the jam that it brings or meets.
static VCoordinate FillInLineMsgByDirection(const VEraseMap& map, VCoordinate co, VDirection dir, const LineOptions& o,
                                            Wave& wave) {
    bool jam = o.hasJam || hasJam(map, co);
    uint32_t delay = o.delay;
    Cells arm = VMapPickeUtil::SameLineWithDirection(map, co, dir);
    for (VCoordinate c : arm) {
        if (const VEraseCell* cell = map.GetCell(c)) {
            wave.Hit(c, VEraseConfig::segConfig().JAM_GEN_PRE_SEG + delay);
            if (!jam)
                jam = cell->hasJam && cell->canSpreadJam;
            else if (!cell->canSpreadJam)
                jam = o.isBooster || !cell->exploreBlock;
            else if (!cell->hasJam)
                wave.Jam(c, delay, wave.segCount);
        }
        delay += VEraseConfig::segConfig().LINE_ERASE_GAP_SEG;
    }
    return arm.back();
}
static Line line(const VEraseMap& map, VCoordinate co, const LineOptions& o, VDirection back, VDirection on) {
    Wave wave{
        .msg = MSG_LINE_ERASE,
        .segCount = VEraseConfig::segConfig().GET_LINE_ERASE_MIN_BLOCK_SEG(map.GetElement(co, VElementLayer::OBJECT)),
        .originId = o.originId,
        .groupId = o.groupId};
    if (!o.ignoreCenter) wave.Hit(co, o.delay);
    if (o.hasJam) wave.Jam(co, o.delay);
    VCoordinate begin = FillInLineMsgByDirection(map, co, back, o, wave);
    VCoordinate end = FillInLineMsgByDirection(map, co, on, o, wave);
    return {std::move(wave.messages), begin, end};
}
Line EraseH(const VEraseMap& map, VCoordinate co, const LineOptions& o) {
    Line l = line(map, co, o, VDirection::LEFT, VDirection::RIGHT);
    const int out = VEraseConfig::segConfig().LINE_ERASE_EFFECT_OUT;
    if (l.begin == VCoordinate::invalid) l.begin = {-out, co.y};
    if (l.end == VCoordinate::invalid) l.end = {map.areaXEnd() + out - 1, co.y};
    return l;
}
Line EraseV(const VEraseMap& map, VCoordinate co, const LineOptions& o) {
    Line l = line(map, co, o, VDirection::TOP, VDirection::BOTTOM);
    const int out = VEraseConfig::segConfig().LINE_ERASE_EFFECT_OUT;
    if (l.begin == VCoordinate::invalid) l.begin = {co.x, map.areaYEnd() + out - 1};
    if (l.end == VCoordinate::invalid) l.end = {co.x, -out};
    return l;
}

Msgs EraseBomb(const VEraseMap& map, VCoordinate co, const Cells& cells, bool jam, uint32_t originId) {
    if (cells.empty()) return {};
    Wave wave{.msg = MSG_BOMB_ERASE,
              .segCount = VEraseConfig::segConfig().BOMB_ERASE_MIN_BLOCK_SEG,
              .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    jam |= hasJam(map, co);
    if (jam) wave.Jam(co, 0, wave.segCount);
    for (VCoordinate c : cells) {
        uint32_t delay = VEraseConfig::segConfig().BOMB_ERASE_DELAY + ringTicks(c, co);
        wave.Hit(c, delay + VEraseConfig::segConfig().JAM_GEN_PRE_SEG);
        if (jam && canSpreadJam(map, c)) wave.Jam(c, delay);
    }
    return std::move(wave.messages);
}
Msgs EraseSuperBomb(const VEraseMap& map, VCoordinate co, const Cells& cells, bool jam, uint32_t originId) {
    Wave wave{.msg = MSG_LINE_ERASE, .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    for (VCoordinate c : cells) {
        uint32_t delay = VEraseConfig::segConfig().BOMB_ERASE_SUPER_BOMB_DELAY + ringTicks(c, co);
        wave.Hit(c, delay + VEraseConfig::segConfig().JAM_GEN_PRE_SEG);
        if (jam) wave.Jam(c, delay);
    }
    return std::move(wave.messages);
}
Blast EraseSquare(const VEraseMap& map, VCoordinate co, uint32_t originId, uint32_t delay) {
    Cells area = VMapPickeUtil::SquareArea(map, co);
    Wave wave{.msg = MSG_SQUARE_ERASE, .originId = originId, .groupId = map.counters.GetUniqueId()};
    for (VCoordinate c : area) {
        wave.Hit(c, delay);
        wave.messages.back()->center = co;
    }
    return {std::move(wave.messages), std::move(area)};
}
Blast EraseSquareSquare(const VEraseMap& map, VCoordinate co, uint32_t delay, uint32_t originId) {
    Cells area = VMapPickeUtil::SquareSquareArea(map, co);
    Wave wave{.msg = MSG_SQUARE_ERASE,
              .segCount = VEraseConfig::segConfig().BOMB_ERASE_MIN_BLOCK_SEG,
              .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    for (VCoordinate c : area) wave.Hit(c, delay + ringTicks(c, co));
    return {std::move(wave.messages), std::move(area)};
}

// Of a cell in a three-line blast: the rows start first, what lies beyond them follows.
static uint32_t threeLineDelay(VCoordinate c, VCoordinate center) {
    uint32_t start = rows(c, center) < 2 ? VEraseConfig::segConfig().LINE_ERASE_THREE_WAIT_SEG
                                         : 2 * VEraseConfig::segConfig().LINE_ERASE_THREE_WAIT_SEG +
                                               VEraseConfig::segConfig().LINE_ERASE_THERR_INTERVAL;
    return start + std::max(rows(c, center), columns(c, center)) * VEraseConfig::segConfig().LINE_ERASE_GAP_SEG;
}
Blast EraseThreeLine(const VEraseMap& map, VCoordinate co, uint32_t originId) {
    Cells cells = VMapPickeUtil::ThreeLine(map, co);
    Wave wave{
        .msg = MSG_LINE_ERASE,
        .segCount = VEraseConfig::segConfig().GET_LINE_ERASE_MIN_BLOCK_SEG(map.GetElement(co, VElementLayer::OBJECT)),
        .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    for (VCoordinate c : cells)
        wave.Hit(c, VEraseConfig::segConfig().JAM_GEN_PRE_SEG + VEraseConfig::segConfig().LINE_ERASE_WAIT_SEG +
                        threeLineDelay(c, co));
    return {std::move(wave.messages), std::move(cells)};
}

static uint32_t fullScreenDelay(VCoordinate c, VCoordinate center) {  // it spreads as a diamond
    return VEraseConfig::segConfig().FULLSCREEN_DELAY +
           VEraseConfig::segConfig().FULLSCREEN_ERASE_INTERVAL * (rows(c, center) + columns(c, center));
}
Msgs EraseFullScreen(const VEraseMap& map, const Cells& cells, VCoordinate co, uint32_t originId) {
    Wave wave{.msg = MSG_LINE_ERASE,
              .segCount = VEraseConfig::segConfig().FULLSCREEN_ERASE_BLOCK,
              .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    for (VCoordinate c : cells) wave.Hit(c, VEraseConfig::segConfig().JAM_GEN_PRE_SEG + fullScreenDelay(c, co));
    return std::move(wave.messages);
}

Msgs ErasePaw(const VEraseMap& map, VCoordinate center, uint32_t delay, uint32_t originId, bool jam) {
    Wave wave{.msg = MSG_PAW_ERASE, .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    jam |= hasJam(map, center);
    for (VCoordinate c : VMapArea(center.x - 1, center.y - 1, 3, 3).Columns()) {
        if (!map.IsAreaInside(c)) continue;
        wave.Hit(c, VEraseConfig::segConfig().JAM_GEN_PRE_SEG + delay);
        if (jam) wave.Jam(c, delay);
    }
    return std::move(wave.messages);
}

Msgs TriggerButtonChain(const VEraseMap& map, const VEraseElement& e) {
    constexpr uint32_t delay = 10;
    Wave wave{.msg = MSG_BUTTON_CHAIN_TRIGGER, .groupId = map.counters.GetUniqueId()};
    auto leadsTo = [](const VEraseElement& from, const VEraseElement& to) {
        auto& dirs = static_cast<const VEraseButtonChainElement&>(from).connectedDirs;
        return dirs.Contains(VCoordinate::MakeDirection(from.coordinate, to.coordinate));
    };
    for (VCoordinate c : VMapPickeUtil::SquareArea(map, e.coordinate)) {
        const VEraseElement* next = map.GetElement(c, VElementLayer::OBJECT);
        if (!next || next == &e || next->group != VElementGroup::BUTTON_CHAIN ||
            (!leadsTo(e, *next) && !leadsTo(*next, e)))
            continue;
        wave.Hit(c, delay);
        wave.messages.back()->center = e.coordinate;
    }
    return std::move(wave.messages);
}

MsgPtr EraseSpreadSandJar(const VEraseMap& map, VCoordinate center, uint32_t ignoreGroup) {
    Cells cells;
    if (map.IsInside(center) && !map.GetElement(center, VElementLayer::SAND)) cells.push_back(center);
    for (VCoordinate c : VMapPickeUtil::SquareSquareArea(map, center)) {
        const VEraseCell* cell = map.GetCell(c);
        if (c != center && !cell->HasSpreadBlcokElement() && !cell->Get(VElementLayer::SAND)) cells.push_back(c);
    }
    return make({.msg = MSG_CREATE_SPREAD_SAND,
                 .elements = std::move(cells),
                 .group_id = map.counters.GetUniqueId(),
                 .ignore_begin = ignoreGroup,
                 .ignore_end = ignoreGroup});
}

// ---- jam that goes with a wave ----
MsgPtr CreateJamArea(const VEraseMap& map, VCoordinate center, uint32_t delay, const Cells& area, bool jam) {
    if (area.empty() || (!jam && !hasJam(map, center))) return nullptr;
    Cells cells;
    std::ranges::copy_if(area, std::back_inserter(cells), [&](VCoordinate c) { return canSpreadJam(map, c); });
    return CreateJamPattern(std::move(cells), center, delay);
}
Msgs CreateJamFullScreen(const VEraseMap& map, const Cells& cells, VCoordinate co, bool jam) {
    if (!jam) return {};
    Wave wave{.msg = MSG_CREATE_JAM,
              .segCount = VEraseConfig::segConfig().FULLSCREEN_ERASE_BLOCK,
              .groupId = map.counters.GetUniqueId()};
    for (VCoordinate c : cells)
        if (canSpreadJam(map, c)) wave.Hit(c, fullScreenDelay(c, co));
    return std::move(wave.messages);
}
Msgs CreateJamThreeLine(const VEraseMap& map, VCoordinate co, bool jam) {
    Wave wave{
        .msg = MSG_CREATE_JAM,
        .segCount = VEraseConfig::segConfig().GET_LINE_ERASE_MIN_BLOCK_SEG(map.GetElement(co, VElementLayer::OBJECT)),
        .groupId = map.counters.GetUniqueId()};
    for (VCoordinate c : VMapPickeUtil::JamThreeLine(map, co, jam))
        if (map.IsInArea(c)) wave.Hit(c, threeLineDelay(c, co));
    return std::move(wave.messages);
}

// ---- colour-erases ----
static EraseAnimSink::Rays EraseColorBase(const VEraseMap& map, const VEraseElement& e, const VEraseElement& target,
                                          VMsgName turnMessage) {
    constexpr int pawColor = 7;
    EraseAnimSink::Rays rays;
    if (target.group == VElementGroup::PAW) {
        rays = {.targets = VMapPickeUtil::AllPaw(map), .color = pawColor};
    } else if (target.color >= 1) {
        rays = {.targets = VMapPickeUtil::SameColor(map, target.color), .color = target.color};
    } else {
        auto most = VMapPickeUtil::MaxColor(map);
        rays = {.targets = std::move(most.cells), .color = most.color};
    }
    if (map.enableSmallRocketArea() && turnMessage == MSG_MAGIC_TURN_SQUARE) {
        if (!rays.targets.Contains(e.coordinate)) rays.targets.push_back(e.coordinate);
        std::ranges::sort(rays.targets, {}, [](VCoordinate c) { return std::pair(-c.y, c.x); });
    }
    if (rays.targets.empty()) return rays;
    uint32_t delay = VEraseConfig::segConfig().MAGIC_ERASE_RAY_DELAY;
    for (VCoordinate c : rays.targets) {
        float pixels = (e.coordinate.ToMapPosition() - c.ToMapPosition()).Length();
        auto flight = std::min(
            VEraseConfig::segConfig().MAGIC_ERASE_RAY_MAX_SEG,
            static_cast<uint32_t>(pixels / static_cast<float>(VEraseConfig::segConfig().MAGIC_ERASE_RAY_SPEED)));
        rays.delays.push_back(delay);
        rays.flyTimes.push_back(flight);
        rays.finishTime = std::max(rays.finishTime, delay + flight);
        delay += VEraseConfig::segConfig().MAGIC_ERASE_RAY_INTERVAL;
    }
    rays.finishTime += VEraseConfig::segConfig().MAGIC_ERASE_FINISH_DELAY_SEG;
    return rays;
}

Rays EraseColor(const VEraseMap& map, const VEraseElement& e, const VEraseElement& target, bool jam,
                uint32_t originId) {
    auto rays = EraseColorBase(map, e, target, MSG_SAME_COLOR_ERASE);
    if (rays.targets.empty()) return {{}, std::move(rays)};
    Wave wave{.msg = MSG_SAME_COLOR_ERASE,
              .segCount = VEraseConfig::segConfig().MAGIC_ERASE_MIN_BLOCK_SEG,
              .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    jam |= HasJamsInElements({&e});
    wave.Hit(e.coordinate, rays.finishTime);
    if (jam) wave.Jam(e.coordinate, 0);
    for (size_t i = 0; i < rays.targets.size(); ++i) {
        wave.Hit(rays.targets[i], rays.finishTime);
        if (jam) wave.Jam(rays.targets[i], rays.delays[i] + rays.flyTimes[i]);
    }
    return {std::move(wave.messages), std::move(rays)};
}

Rays MagicTurnSpecial(VMsgName turnMessage, const VEraseMap& map, const VEraseElement& e, const VEraseElement& target,
                      bool jam, uint32_t groupId, uint32_t originId) {
    auto rays = EraseColorBase(map, e, target, turnMessage);
    if (rays.targets.empty()) return {{}, std::move(rays)};
    const uint32_t gap = turnMessage == MSG_MAGIC_TURN_BOMB && map.isNewBomb() ? 0 : 7;  // bombs fire together
    Wave turn{.msg = turnMessage, .originId = originId, .groupId = groupId};
    jam |= HasJamsInElements({&e});
    if (jam) turn.Jam(e.coordinate, VEraseConfig::segConfig().MAGIC_ERASE_RAY_DELAY);
    uint32_t fires = rays.finishTime;
    for (size_t i = 0; i < rays.targets.size(); ++i, fires += gap) {
        VCoordinate c = rays.targets[i];
        uint32_t arrival = rays.delays[i] + rays.flyTimes[i];
        turn.Hit(c, VEraseConfig::segConfig().JAM_GEN_PRE_SEG + arrival);
        turn.msg = MSG_TRIGGER;
        turn.Hit(c, fires);
        turn.msg = turnMessage;
        if (jam) turn.Jam(c, arrival);
    }
    return {std::move(turn.messages), std::move(rays), fires};
}

// ---- what is going to be hit ----
namespace {
class PreErase {
public:
    explicit PreErase(VEraseFlow& flow) : flow_(flow), map_(*flow.eraseMap) {}
    void Follow(const Msgs& messages, uint32_t later = 0) {
        for (auto& m : messages)
            for (VCoordinate co : m->elements)
                if (VEraseCell* cell = map_.GetCell(co)) follow(*m, *cell, m->segDelay + later);
    }
    List<VEraseMsgResponse::CellData> hits;

private:
    void follow(const VEraseMsg& m, VEraseCell& cell, uint32_t delay) {
        if (m.msg == MSG_CREATE_JAM) {
            cell.willGenJam |= flow_.runtime->goal.HasTarget(VLvTarget::JAM);
            return;
        }
        VEraseElement* e = cell.MsgTarget(m.msg);
        if (!e || !counted_.Add(e)) return;
        hits.push_back({e->coordinate, delay});
        if (!VEraseDefine::IsSpecialElement(e->group) || e->GetCommonValue(VEraseElement::IS_TRIGGERED)) return;
        e->SetCommonValue(VEraseElement::IS_TRIGGERED, 1);
        fire(*e, m, delay);
    }
    void fire(const VEraseElement& e, const VEraseMsg& m, uint32_t delay) {
        VCoordinate co = e.coordinate;
        uint32_t origin = m.origin_group_id ? m.origin_group_id : m.group_id;
        auto lineOptions = [&] {
            return LineOptions{.hasJam = m.hasJam,
                               .groupId = map_.counters.GetUniqueId(),
                               .originId = origin,
                               .delay = delay + VEraseConfig::segConfig().LINE_ERASE_WAIT_SEG};
        };
        switch (e.group) {
            case VElementGroup::SQUARE_ERASE: {
                Blast cross = EraseSquare(map_, co, origin, delay + VEraseConfig::segConfig().Square_Erase_Delay);
                if (!map_.enableSmallRocketArea()) Follow(cross.messages);
                if (MsgPtr jam = CreateJamArea(map_, co, 0, cross.cells, m.hasJam)) Follow({jam});
                break;
            }
            case VElementGroup::BOMB:
                Follow(EraseBomb(map_, co, VMapPickeUtil::Bomb(map_, co), m.hasJam, origin), delay);
                break;
            case VElementGroup::LINE_H: Follow(EraseH(map_, co, lineOptions()).messages); break;
            case VElementGroup::LINE_V: Follow(EraseV(map_, co, lineOptions()).messages); break;
            default: break;  // where rays and rockets go is not known yet
        }
    }

    VEraseFlow& flow_;
    VEraseMap& map_;
    Set<const VEraseElement*> counted_;
};
}  // namespace
List<VEraseMsgResponse::CellData> GetPreEraseDate(const Msgs& messages, VEraseFlow& flow) {
    PreErase forecast(flow);
    forecast.Follow(messages);
    return std::move(forecast.hits);
}
}  // namespace VMatch3::VPatternHelper
