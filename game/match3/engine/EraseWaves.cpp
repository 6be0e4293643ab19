// The messages of blasts: what they hit, one cell after the other, and the jam that they carry along.
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3::VPatternHelper {
namespace {
const VSegmentConfig& ticks() { return VEraseConfig::segConfig(); }

// A coordinate without a cell counts as free of jam, so callers may ask about places that the
// board leaves out.
bool holdsJam(const VEraseMap& map, VCoordinate co) {
    const VEraseCell* cell = map.GetCell(co);
    return cell && cell->hasJam;
}

bool canSpreadJam(const VEraseMap& map, VCoordinate co) {
    const VEraseCell* cell = map.GetCell(co);
    return cell && cell->canSpreadJam;
}

// The hits of a wave have everything in common but their cell and its delay.
struct Wave {
    // Read anew at each Hit, which lets MagicTurnSpecial switch it between two hits of one wave.
    VMsgName msg;
    uint32_t segCount = 0;
    uint32_t originId = 0;
    uint32_t groupId = 0;
    Msgs messages{};

    // Needs groupId to be set already: an origin of 0 means that nothing caused the wave, which
    // then becomes its own origin.
    void CausedBy(uint32_t origin) { originId = origin ? origin : groupId; }
    void Hit(VCoordinate co, uint32_t delay) {
        if (messages.empty()) messages.reserve(16);  // few waves are longer
        messages.push_back(NewMsg({.msg = msg,
                                   .elements = {co},
                                   .segDelay = delay,
                                   .segCount = segCount,
                                   .group_id = groupId,
                                   .origin_group_id = originId}));
    }
    // Takes neither the group ids nor the segCount of the wave; a caller that wants the wave's
    // segCount on the jam passes it as count.
    void Jam(VCoordinate co, uint32_t delay, uint32_t count = 0) {
        messages.push_back(CreateEraseMsg(MSG_CREATE_JAM, {co}, delay, count));
    }
};

// ---- how far one cell is from another ----
uint32_t columns(VCoordinate a, VCoordinate b) { return static_cast<uint32_t>(std::abs(a.x - b.x)); }
uint32_t rows(VCoordinate a, VCoordinate b) { return static_cast<uint32_t>(std::abs(a.y - b.y)); }
// The distance is the straight line, rounded only after the multiplication: a cell 3 columns and 4
// rows away is 5 away and waits 5 times BOMB_ERASE_GAP_SEG.
uint32_t ringTicks(VCoordinate a, VCoordinate b) {  // a blast runs in circles
    return static_cast<uint32_t>(RoundToInt(ticks().BOMB_ERASE_GAP_SEG * std::hypot(a.x - b.x, a.y - b.y)));
}
}  // namespace

// ---- stripes ----
// One arm of a stripe. It carries on the jam that it brings or meets.
static VCoordinate FillInLineMsgByDirection(const VEraseMap& map, VCoordinate center, VDirection direction,
                                            const LineOptions& options, Wave& wave) {
    bool carriesJam = options.hasJam || holdsJam(map, center);
    uint32_t delay = options.delay;
    const Cells arm = VMapPickeUtil::SameLineWithDirection(map, center, direction);
    for (VCoordinate co : arm) {
        // A coordinate without a cell gets no message, but the delay below grows all the same, so
        // the cells beyond it are still hit at the time that their distance calls for.
        if (const VEraseCell* cell = map.GetCell(co)) {
            // The hit comes JAM_GEN_PRE_SEG after the jam of the same cell, here and in the blasts
            // below, so that the jam is due before the cell is erased.
            wave.Hit(co, ticks().JAM_GEN_PRE_SEG + delay);
            // Picks up jam on the way. Take an arm over A, B and C where only B has jam, all can
            // take it, and none is brought along: A is just hit, B starts the carrying but needs
            // no jam of its own, and C gets a jam message.
            if (!carriesJam)
                carriesJam = cell->hasJam && cell->canSpreadJam;
            else if (!cell->canSpreadJam)
                carriesJam = options.isBooster || !cell->exploreBlock;
            else if (!cell->hasJam)
                wave.Jam(co, delay, wave.segCount);
        }
        delay += ticks().LINE_ERASE_GAP_SEG;
    }
    // The last entry tells how far the arm is seen to fly. It is VCoordinate::invalid when nothing
    // stops the arm, which EraseH and EraseV replace with a point beyond the board. The arm must
    // hold at least one entry.
    return arm.back();
}

static Line line(const VEraseMap& map, VCoordinate co, const LineOptions& options, VDirection toBegin,
                 VDirection toEnd) {
    // Both ids are taken from the caller as they are. Unlike in the blasts, an origin of 0 is not
    // replaced by the group.
    Wave wave{.msg = MSG_LINE_ERASE,
              .segCount = ticks().GET_LINE_ERASE_MIN_BLOCK_SEG(map.GetElement(co, VElementLayer::OBJECT)),
              .originId = options.originId,
              .groupId = options.groupId};
    if (!options.ignoreCenter) wave.Hit(co, options.delay);
    // Only jam that is brought along needs a message here. Jam that already lies on the centre is
    // found by each arm for itself.
    if (options.hasJam) wave.Jam(co, options.delay);
    // Each arm keeps its own record of the jam: what the first one meets on its way is not carried
    // into the second.
    const VCoordinate begin = FillInLineMsgByDirection(map, co, toBegin, options, wave);
    const VCoordinate end = FillInLineMsgByDirection(map, co, toEnd, options, wave);
    return {std::move(wave.messages), begin, end};
}

// An arm that nothing stops is seen to fly on beyond the board. To the left and downwards that is counted from the
// board's first column and row, whichever area is played.
Line EraseH(const VEraseMap& map, VCoordinate co, const LineOptions& options) {
    Line stripe = line(map, co, options, VDirection::LEFT, VDirection::RIGHT);
    const int out = ticks().LINE_ERASE_EFFECT_OUT;
    // With LINE_ERASE_EFFECT_OUT at 3 and areaXEnd() at 9, the open ends become -3 and 11, each
    // three columns beyond columns 0 to 8.
    if (stripe.begin == VCoordinate::invalid) stripe.begin = {-out, co.y};
    if (stripe.end == VCoordinate::invalid) stripe.end = {map.areaXEnd() + out - 1, co.y};
    return stripe;
}

Line EraseV(const VEraseMap& map, VCoordinate co, const LineOptions& options) {
    Line stripe = line(map, co, options, VDirection::TOP, VDirection::BOTTOM);
    const int out = ticks().LINE_ERASE_EFFECT_OUT;
    // Rows count upwards, so the arm to the top is the one that ends beyond areaYEnd(), and the
    // one to the bottom ends below row 0.
    if (stripe.begin == VCoordinate::invalid) stripe.begin = {co.x, map.areaYEnd() + out - 1};
    if (stripe.end == VCoordinate::invalid) stripe.end = {co.x, -out};
    return stripe;
}

// ---- blasts ----
Msgs EraseBomb(const VEraseMap& map, VCoordinate center, const Cells& cells, bool hasJam, uint32_t originId) {
    // Leaves before a unique id is drawn and before the centre can get jam: a bomb without cells
    // does nothing at all.
    if (cells.empty()) return {};
    Wave wave{
        .msg = MSG_BOMB_ERASE, .segCount = ticks().BOMB_ERASE_MIN_BLOCK_SEG, .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    const bool carriesJam = hasJam || holdsJam(map, center);
    // The centre gets its jam at once and without asking canSpreadJam, which the cells around it
    // must pass.
    if (carriesJam) wave.Jam(center, 0, wave.segCount);
    for (VCoordinate co : cells) {
        const uint32_t delay = ticks().BOMB_ERASE_DELAY + ringTicks(co, center);
        wave.Hit(co, delay + ticks().JAM_GEN_PRE_SEG);
        if (carriesJam && canSpreadJam(map, co)) wave.Jam(co, delay);
    }
    // The list is a member of a local, which a return would copy; the move hands it over instead.
    return std::move(wave.messages);
}

// Its jam also goes under obstacles that hold back the jam of a single bomb.
Msgs EraseSuperBomb(const VEraseMap& map, VCoordinate center, const Cells& cells, bool hasJam, uint32_t originId) {
    // The hits go out as line erases, with a segCount of 0. Jam on the centre is not looked up
    // here, so the caller has to report it through hasJam.
    Wave wave{.msg = MSG_LINE_ERASE, .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    for (VCoordinate co : cells) {
        const uint32_t delay = ticks().BOMB_ERASE_SUPER_BOMB_DELAY + ringTicks(co, center);
        wave.Hit(co, delay + ticks().JAM_GEN_PRE_SEG);
        if (hasJam) wave.Jam(co, delay);
    }
    return std::move(wave.messages);
}

Blast EraseSquare(const VEraseMap& map, VCoordinate center, uint32_t originId, uint32_t delay) {
    Cells area = VMapPickeUtil::SquareArea(map, center);
    Wave wave{.msg = MSG_SQUARE_ERASE, .originId = originId, .groupId = map.counters.GetUniqueId()};
    for (VCoordinate co : area) {
        wave.Hit(co, delay);
        // Hit has just added the message, so back() is the one for this cell. Each message names
        // the centre, since its own element is only the cell that is hit.
        wave.messages.back()->center = center;
    }
    return {std::move(wave.messages), std::move(area)};
}

Blast EraseSquareSquare(const VEraseMap& map, VCoordinate center, uint32_t delay, uint32_t originId) {
    Cells area = VMapPickeUtil::SquareSquareArea(map, center);
    Wave wave{
        .msg = MSG_SQUARE_ERASE, .segCount = ticks().BOMB_ERASE_MIN_BLOCK_SEG, .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    // The delay grows with the distance from the centre, whereas EraseSquare hits its whole area
    // at the same time.
    for (VCoordinate co : area) wave.Hit(co, delay + ringTicks(co, center));
    return {std::move(wave.messages), std::move(area)};
}

// Of a cell in a three-line blast: the rows start first, what lies beyond them follows.
static uint32_t threeLineDelay(VCoordinate co, VCoordinate center) {
    // With the centre at (4, 4), the cell (6, 5) is one row away and counts as part of the rows:
    // one wait plus 2 gaps. The cell (5, 7) is three rows away: two waits, the interval and 3
    // gaps. Where the lines cross, the rows win.
    const bool isInRows = rows(co, center) < 2;
    const uint32_t start = isInRows ? ticks().LINE_ERASE_THREE_WAIT_SEG
                                    : 2 * ticks().LINE_ERASE_THREE_WAIT_SEG + ticks().LINE_ERASE_THERR_INTERVAL;
    return start + std::max(rows(co, center), columns(co, center)) * ticks().LINE_ERASE_GAP_SEG;
}

Blast EraseThreeLine(const VEraseMap& map, VCoordinate center, uint32_t originId) {
    Cells cells = VMapPickeUtil::ThreeLine(map, center);
    Wave wave{.msg = MSG_LINE_ERASE,
              .segCount = ticks().GET_LINE_ERASE_MIN_BLOCK_SEG(map.GetElement(center, VElementLayer::OBJECT)),
              .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    // CreateJamThreeLine uses threeLineDelay without this start, so its jam is due earlier than
    // the hit on the same cell. Keep both on the same function, or jam and blast drift apart.
    const uint32_t start = ticks().JAM_GEN_PRE_SEG + ticks().LINE_ERASE_WAIT_SEG;
    for (VCoordinate co : cells) wave.Hit(co, start + threeLineDelay(co, center));
    return {std::move(wave.messages), std::move(cells)};
}

static uint32_t fullScreenDelay(VCoordinate co, VCoordinate center) {  // it spreads as a diamond
    // Steps are counted along rows and columns: a cell 2 columns and 3 rows away waits 5 intervals
    // after FULLSCREEN_DELAY.
    return ticks().FULLSCREEN_DELAY + ticks().FULLSCREEN_ERASE_INTERVAL * (rows(co, center) + columns(co, center));
}

Msgs EraseFullScreen(const VEraseMap& map, const Cells& cells, VCoordinate center, uint32_t originId) {
    Wave wave{.msg = MSG_LINE_ERASE, .segCount = ticks().FULLSCREEN_ERASE_BLOCK, .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    for (VCoordinate co : cells) wave.Hit(co, ticks().JAM_GEN_PRE_SEG + fullScreenDelay(co, center));
    return std::move(wave.messages);
}

Msgs ErasePaw(const VEraseMap& map, VCoordinate center, uint32_t delay, uint32_t originId, bool hasJam) {
    Wave wave{.msg = MSG_PAW_ERASE, .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    const bool carriesJam = hasJam || holdsJam(map, center);
    // The 3 by 3 cells around the centre: for (4, 4) these are columns and rows 3 to 5. At an
    // edge, part of them lies outside the area and is skipped.
    for (VCoordinate co : VMapArea(center.x - 1, center.y - 1, 3, 3).Columns()) {
        if (!map.IsAreaInside(co)) continue;
        wave.Hit(co, ticks().JAM_GEN_PRE_SEG + delay);
        // Jam goes under each cell that is hit; canSpreadJam is not asked, as it is for a bomb.
        if (carriesJam) wave.Jam(co, delay);
    }
    return std::move(wave.messages);
}

Msgs TriggerButtonChain(const VEraseMap& map, const VEraseElement& e) {
    constexpr uint32_t delay = 10;
    Wave wave{.msg = MSG_BUTTON_CHAIN_TRIGGER, .groupId = map.counters.GetUniqueId()};
    auto leadsTo = [](const VEraseElement& from, const VEraseElement& to) {
        // The cast is valid for button chains only. The group of the neighbour is tested before
        // this is called; that e is a button chain is up to the caller.
        auto& directions = static_cast<const VEraseButtonChainElement&>(from).connectedDirs;
        return directions.Contains(VCoordinate::MakeDirection(from.coordinate, to.coordinate));
    };
    for (VCoordinate co : VMapPickeUtil::SquareArea(map, e.coordinate)) {
        const VEraseElement* next = map.GetElement(co, VElementLayer::OBJECT);
        if (!next || next == &e || next->group != VElementGroup::BUTTON_CHAIN) continue;
        // A link recorded on either of the two buttons is enough, so the chain also runs against
        // the direction in which it was laid.
        if (!leadsTo(e, *next) && !leadsTo(*next, e)) continue;
        wave.Hit(co, delay);
        wave.messages.back()->center = e.coordinate;
    }
    return std::move(wave.messages);
}

// ---- jam that goes with a blast ----
MsgPtr CreateJamArea(const VEraseMap& map, VCoordinate center, uint32_t delay, const Cells& area, bool hasJam) {
    const bool carriesJam = hasJam || holdsJam(map, center);
    // A null pointer means no jam to spread or no area. If the area has cells but none can take
    // jam, a message is still asked for, with an empty list.
    if (area.empty() || !carriesJam) return nullptr;
    Cells cells;
    std::ranges::copy_if(area, std::back_inserter(cells), [&](VCoordinate co) { return canSpreadJam(map, co); });
    return CreateJamPattern(cells, center, delay);
}

Msgs CreateJamFullScreen(const VEraseMap& map, const Cells& cells, VCoordinate center, bool hasJam) {
    if (!hasJam) return {};
    Wave wave{.msg = MSG_CREATE_JAM, .segCount = ticks().FULLSCREEN_ERASE_BLOCK, .groupId = map.counters.GetUniqueId()};
    // Uses Hit rather than Jam, so these messages carry the segCount and the group of the wave.
    // The delay is that of EraseFullScreen without JAM_GEN_PRE_SEG, which puts the jam ahead of
    // the erase.
    for (VCoordinate co : cells)
        if (canSpreadJam(map, co)) wave.Hit(co, fullScreenDelay(co, center));
    return std::move(wave.messages);
}

Msgs CreateJamThreeLine(const VEraseMap& map, VCoordinate center, bool hasJam) {
    Wave wave{.msg = MSG_CREATE_JAM,
              .segCount = ticks().GET_LINE_ERASE_MIN_BLOCK_SEG(map.GetElement(center, VElementLayer::OBJECT)),
              .groupId = map.counters.GetUniqueId()};
    // There is no early return without jam: hasJam goes to JamThreeLine, which picks the cells.
    // Those outside the area are dropped here.
    for (VCoordinate co : VMapPickeUtil::JamThreeLine(map, center, hasJam))
        if (map.IsInArea(co)) wave.Hit(co, threeLineDelay(co, center));
    return std::move(wave.messages);
}

// ---- colour-erases ----
static EraseAnimSink::Rays targetsOf(const VEraseMap& map, const VEraseElement& target) {
    constexpr int pawColor = 7;
    // The order of the cases matters: a paw is matched by its group, whatever its color. Next
    // comes a target with a color of its own, and a color below 1 falls back to the most frequent
    // one on the board.
    if (target.group == VElementGroup::PAW) return {.targets = VMapPickeUtil::AllPaw(map), .color = pawColor};
    if (target.color >= 1) return {.targets = VMapPickeUtil::SameColor(map, target.color), .color = target.color};
    auto mostFrequent = VMapPickeUtil::MaxColor(map);
    return {.targets = std::move(mostFrequent.cells), .color = mostFrequent.color};
}

// One ray to each target, one after the other.
static EraseAnimSink::Rays EraseColorBase(const VEraseMap& map, const VEraseElement& e, const VEraseElement& target,
                                          VMsgName turnMessage) {
    EraseAnimSink::Rays rays = targetsOf(map, target);
    // The rockets start from the top down, one of them from here.
    if (map.enableSmallRocketArea() && turnMessage == MSG_MAGIC_TURN_SQUARE) {
        if (!rays.targets.Contains(e.coordinate)) rays.targets.push_back(e.coordinate);
        // Higher rows come first, and within a row the cells go from left to right: (1, 3), (4,
        // 5), (2, 5) become (2, 5), (4, 5), (1, 3). This must happen before the loop below, since
        // delays and flyTimes are matched to targets by index.
        std::ranges::sort(rays.targets, {}, [](VCoordinate co) { return std::pair(-co.y, co.x); });
    }
    if (rays.targets.empty()) return rays;
    uint32_t delay = ticks().MAGIC_ERASE_RAY_DELAY;
    for (VCoordinate co : rays.targets) {
        const float pixels = (e.coordinate.ToMapPosition() - co.ToMapPosition()).Length();
        const float ticksInTheAir = pixels / static_cast<float>(ticks().MAGIC_ERASE_RAY_SPEED);
        // The flight is cut to whole ticks and capped: 950 pixels at a speed of 100 give 9.5, cut
        // to 9, and a maximum of 8 makes that 8. A target on the start cell has a flight of 0.
        const uint32_t flight = std::min(ticks().MAGIC_ERASE_RAY_MAX_SEG, static_cast<uint32_t>(ticksInTheAir));
        rays.delays.push_back(delay);
        rays.flyTimes.push_back(flight);
        // The last ray to start need not be the last to land: with delays 0 and 2 and flights 8
        // and 3 they land at 8 and 5, so the finish counts from 8.
        rays.finishTime = std::max(rays.finishTime, delay + flight);
        delay += ticks().MAGIC_ERASE_RAY_INTERVAL;
    }
    rays.finishTime += ticks().MAGIC_ERASE_FINISH_DELAY_SEG;
    return rays;
}

Rays EraseColor(const VEraseMap& map, const VEraseElement& e, const VEraseElement& target, bool hasJam,
                uint32_t originId) {
    auto rays = EraseColorBase(map, e, target, MSG_SAME_COLOR_ERASE);
    // Without targets no message is made, not even one for the cell of e itself.
    if (rays.targets.empty()) return {{}, std::move(rays)};
    Wave wave{.msg = MSG_SAME_COLOR_ERASE,
              .segCount = ticks().MAGIC_ERASE_MIN_BLOCK_SEG,
              .groupId = map.counters.GetUniqueId()};
    wave.CausedBy(originId);
    const bool carriesJam = hasJam || HasJamsInElements({&e});
    wave.Hit(e.coordinate, rays.finishTime);
    if (carriesJam) wave.Jam(e.coordinate, 0);
    for (size_t i = 0; i < rays.targets.size(); ++i) {
        // All targets are hit together once the last ray is in, while the jam appears under each
        // as its own ray lands.
        wave.Hit(rays.targets[i], rays.finishTime);
        if (carriesJam) wave.Jam(rays.targets[i], rays.delays[i] + rays.flyTimes[i]);
    }
    return {std::move(wave.messages), std::move(rays)};
}

Rays MagicTurnSpecial(VMsgName turnMessage, const VEraseMap& map, const VEraseElement& e, const VEraseElement& target,
                      bool hasJam, uint32_t groupId, uint32_t originId) {
    auto rays = EraseColorBase(map, e, target, turnMessage);
    if (rays.targets.empty()) return {{}, std::move(rays)};
    const bool fireTogether = turnMessage == MSG_MAGIC_TURN_BOMB && map.isNewBomb();
    // With a finishTime of 40 and three targets, a gap of 7 fires them at 40, 47 and 54, and the
    // function returns 61, one gap after the last. Fired together, all go at 40 and 40 is
    // returned.
    const uint32_t gap = fireTogether ? 0 : 7;
    Wave turns{.msg = turnMessage, .originId = originId, .groupId = groupId};
    const bool carriesJam = hasJam || HasJamsInElements({&e});
    if (carriesJam) turns.Jam(e.coordinate, ticks().MAGIC_ERASE_RAY_DELAY);
    uint32_t fires = rays.finishTime;
    for (size_t i = 0; i < rays.targets.size(); ++i) {
        const VCoordinate co = rays.targets[i];
        const uint32_t arrival = rays.delays[i] + rays.flyTimes[i];
        turns.Hit(co, ticks().JAM_GEN_PRE_SEG + arrival);
        // Each target gets two messages from the same wave: the turn when its ray lands, then the
        // trigger at its place in the firing order. The name must be set back afterwards, or the
        // next target would be triggered instead of turned.
        turns.msg = MSG_TRIGGER;
        turns.Hit(co, fires);
        turns.msg = turnMessage;
        if (carriesJam) turns.Jam(co, arrival);
        fires += gap;
    }
    return {std::move(turns.messages), std::move(rays), fires};
}
}  // namespace VMatch3::VPatternHelper
