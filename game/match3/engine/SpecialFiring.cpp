// What specials do when a message sets them off.
#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3::VMsgUtil {
using Cells = List<VCoordinate>;

void MarkPreErase(const Msgs& wave, VEraseFlow& flow, VEraseMsgResponse& r) {
    // A forecast plays on the real flow, so it must leave no marks behind.
    if (flow.IsForecasting()) return;
    for (auto& hit : VPatternHelper::GetPreEraseDate(wave, flow)) r.PreErase(hit.co, hit.segCount);
}

// Marks the wave unless one of the specials has been triggered before, so a special that is set
// off again, or in a combination, doesn't mark its cells twice. The flag is also read when a
// square picks its rocket targets.
void PreEraseOnce(std::initializer_list<VEraseElement*> specials, const Msgs& wave, VEraseFlow& flow,
                  VEraseMsgResponse& r) {
    auto isTriggered = [](const VEraseElement* e) { return e->GetCommonValue(VEraseElement::IS_TRIGGERED) != 0; };
    // A forecast leaves before the flag is set; otherwise the real blast after it would find its
    // special triggered and mark nothing.
    if (flow.IsForecasting() || std::ranges::any_of(specials, isTriggered)) return;
    for (VEraseElement* e : specials) e->SetCommonValue(VEraseElement::IS_TRIGGERED, 1);
    MarkPreErase(wave, flow, r);
}

// ---- lines ----
namespace {
// Pairs the function that works out a line with the sink's method that shows it, so fire() serves
// both directions. The two must match, or the cells hit and the effect would differ.
struct Beam {
    VPatternHelper::Line (*erase)(const VEraseMap&, VCoordinate, const VPatternHelper::LineOptions&);
    EraseAnims (EraseAnimSink::*show)(VEraseElement&, VCoordinate, VCoordinate, bool, const std::string&,
                                      const std::string&);
};
constexpr Beam row{VPatternHelper::EraseH, &EraseAnimSink::LineHErase},
    column{VPatternHelper::EraseV, &EraseAnimSink::LineVErase};
struct Look {
    const char *burst, *rocket;
    bool removesView;
};
constexpr Look stripe{VEraseDefine::fx_dj_daodan_boom, VEraseDefine::fx_dj_daodan, true};

// Hands the messages of one line to the response and shows it, then returns them so that the
// caller can mark the cells. It neither erases the element nor blocks its cell; the callers do
// that where it is needed.
Msgs fire(const Beam& beam, VEraseElement& e, const VPatternHelper::LineOptions& options, const Look& look,
          VEraseFlow& flow, VEraseMsgResponse& r) {
    VPatternHelper::Line line = beam.erase(flow.eraseMap(), e.coordinate, options);
    r.Pattern(line.messages);
    r.Animate((flow.prefinedAnim().*beam.show)(e, line.begin, line.end, look.removesView, look.burst, look.rocket));
    // A member of a local is not moved by itself on return. This has to come last, as the messages
    // are gone from the line afterwards.
    return std::move(line.messages);
}

// Both ways from one cell, which the row hits.
void fireCross(VEraseElement& e, VPatternHelper::LineOptions options, const Look& alongRow, const Look& alongColumn,
               VEraseFlow& flow, VEraseMsgResponse& r) {
    // Options are taken by value, so the change for the column below stays in here. The row has to
    // go first: it hits the centre, and the column then skips it, which leaves one hit there
    // instead of two.
    Msgs wave = fire(row, e, options, alongRow, flow, r);
    options.ignoreCenter = true;
    for (auto& m : fire(column, e, options, alongColumn, flow, r)) wave.push_back(m);
    // Both lines are marked as one wave, after the second has been added.
    MarkPreErase(wave, flow, r);
}

void fireStripe(const Beam& beam, const char* key, VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow,
                VEraseMsgResponse& r) {
    // Without a group an obstacle of several cells would be hit in each of them.
    uint32_t group = m.group_id ? m.group_id : flow.eraseMap().counters.GetUniqueId(), origin = m.origin_group_id;
    // A message without an origin makes the line its own origin: group 5 with origin 0 gives 5 for
    // both. With neither, a new id, say 17, serves as both.
    VPatternHelper::LineOptions options{.hasJam = m.hasJam,
                                        .groupId = group,
                                        .originId = origin ? origin : group,
                                        .delay = VEraseConfig::segConfig().LINE_ERASE_WAIT_SEG};
    // The line starts only after the wait, so the wait is added to the block. Otherwise the cell
    // could open before the line has had its minimum time.
    r.Erase(e).BlockCell(e.coordinate, VEraseConfig::segConfig().GET_LINE_ERASE_MIN_BLOCK_SEG(&e) +
                                           VEraseConfig::segConfig().LINE_ERASE_WAIT_SEG);
    // The line is fired while the arguments are evaluated, so it goes off even if PreEraseOnce()
    // finds the special triggered and marks nothing.
    PreEraseOnce({&e}, fire(beam, e, options, stripe, flow, r), flow, r);
    r.TrackingActivate(key).AddScore("eraseStripe");
    flow.prefinedAnim().CheckDecorateTarget(e);
}

// A line that a rocket has brought.
void fireCarried(const Beam& beam, VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    // Takes a new group for each line and keeps the origin of the message. The element is not
    // erased here, so its view stays, and the returned wave is dropped without marking cells.
    fire(beam, e,
         {.hasJam = m.hasJam,
          .groupId = flow.eraseMap().counters.GetUniqueId(),
          .originId = m.origin_group_id,
          .delay = VEraseConfig::segConfig().LINE_ERASE_WAIT_SEG},
         {stripe.burst, stripe.rocket, false}, flow, r);
    r.BlockCell(e.coordinate, VEraseConfig::segConfig().GET_LINE_ERASE_MIN_BLOCK_SEG(&e)).AddScore("eraseStripe");
}
}  // namespace
void Line_H(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    fireStripe(row, VEraseDefine::TRACKING_ACTIVATE_HORIZONTAL_ERASE, e, m, flow, r);
}

void Line_V(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    fireStripe(column, VEraseDefine::TRACKING_ACTIVATE_VERTICAL_ERASE, e, m, flow, r);
}

void SquareLineH(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    fireCarried(row, e, m, flow, r);
}

void SquareLineV(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    fireCarried(column, e, m, flow, r);
}

void MatchBomb(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    r.Erase(e).Animate(flow.prefinedAnim().NormalErase(e, 0, false, 1));
    // Matches of these two kinds end with the piece itself; the lines are for larger patterns.
    if (m.name == PatternName::NONE || m.name == PatternName::THREE) return;
    // The piece is erased above, so the lines leave out its cell. They keep the group of the match
    // instead of drawing a new one.
    const VPatternHelper::LineOptions options{
        .hasJam = m.hasJam, .groupId = m.group_id, .originId = m.origin_group_id, .ignoreCenter = true};
    // Both directions are asked separately, so a piece that is the centre of a row and of a column
    // fires twice.
    for (bool isRow : {true, false})
        if (VMapPickeUtil::IsMatchBombCenter(m, e, isRow))
            fire(isRow ? row : column, e, options, {stripe.burst, stripe.burst, true}, flow, r);
}

void EnergyBomb(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    // The energy is only read here and must have been lowered before this call. Above 0 the bomb
    // just shows its new state, at exactly 0 it goes off.
    int energy = static_cast<VEraseEnergyBombElement&>(e).energy;
    if (energy < 0) return Log::Error("能量值小于0！出问题了");
    r.Animate(flow.prefinedAnim().IncreaseEnergy(e, 0));
    if (energy > 0) return;
    // A cirrus in the same cell goes together with the bomb; the block keeps the cell closed while
    // it disappears.
    if (VEraseElement* cirrus = flow.eraseMap().GetElement(e.coordinate, VElementLayer::CIRRUS))
        r.Erase(*cirrus)
            .BlockCell(e.coordinate, VEraseConfig::segConfig().Normal_Element_Erase_Seg)
            .Animate(flow.prefinedAnim().EraseWithCfg(*cirrus, 0));
    r.Erase(e).Animate(flow.prefinedAnim().NormalErase(e, 0, false, 1));
    fireCross(e,
              {.hasJam = VPatternHelper::HasJamsInElements({&e}),
               .groupId = flow.eraseMap().counters.GetUniqueId(),
               .originId = m.origin_group_id},
              {"fx_dj_dingshi_b", VEraseDefine::fx_dj_dingshi, true}, {"", VEraseDefine::fx_dj_dingshi, false}, flow,
              r);
}

void JamBag(VEraseElement& e, const VEraseMsg&, VEraseFlow& flow, VEraseMsgResponse& r) {
    if (e.level() > 1) {
        // Relies on the names of the bag's levels standing next to each other in the enum, lowest
        // first: level 3 becomes level 2 by taking 1 off the name.
        r.Modify(e, static_cast<VElementName>(static_cast<int>(e.name) - 1));
        return;
    }
    constexpr Look look{"", VEraseDefine::fx_dj_dingshi, false};
    // The burst starts a group of its own and is its own origin; the message that set it off is
    // not used.
    uint32_t group = flow.eraseMap().counters.GetUniqueId();
    r.Erase(e).Animate(flow.prefinedAnim().EraseWithCfg(e, 0));
    fireCross(
        e,
        {.hasJam = true, .groupId = group, .originId = group, .delay = VEraseConfig::segConfig().LINE_ERASE_WAIT_SEG},
        look, look, flow, r);
}

// ---- blasts ----
static Msgs blast(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    // Leaves the bomb itself alone: Bomb() erases it afterwards, while SquareBomb() does not. The
    // wave is returned for marking.
    const VEraseMap& map = flow.eraseMap();
    Cells cells = VMapPickeUtil::Bomb(map, e.coordinate);
    Msgs wave = VPatternHelper::EraseBomb(map, e.coordinate, cells, m.hasJam, m.origin_group_id);
    r.BlockCell(e.coordinate, VEraseConfig::segConfig().BOMB_ERASE_MIN_BLOCK_SEG).Pattern(wave);
    r.Animate(flow.prefinedAnim().BombErase(e, cells)).AddScore("eraseBomb");
    return wave;
}

void Bomb(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    Msgs wave = blast(e, m, flow, r);
    // Must happen before PreEraseOnce(), which reads the wave. Two bombs triggered with origin 9
    // then both carry group 9.
    if (flow.eraseMap().isNewBomb() && m.msg == MSG_TRIGGER)  // bombs that go off together hit like one
        for (auto& hit : wave) hit->group_id = hit->origin_group_id;
    PreEraseOnce({&e}, wave, flow, r);
    r.Erase(e).TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_BOMB);
    flow.prefinedAnim().CheckDecorateTarget(e);
}

void SquareBomb(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) { blast(e, m, flow, r); }

void Color_Erase(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    const VEraseMap& map = flow.eraseMap();
    auto [wave, rays, _] = VPatternHelper::EraseColor(map, e, e, m.hasJam, m.origin_group_id);
    r.Erase(e).Pattern(wave).BlockCell(e.coordinate, rays.finishTime);
    // The neighbours hear of it when the rays are finished. The current id is read and not a new
    // one, so no id may be drawn between EraseColor() and this call.
    r.Pattern(VPatternHelper::PassNeighborMsg(map, e.coordinate, rays.finishTime,
                                              flow.eraseMap().counters.GetCurrentId(), m.origin_group_id));
    r.Animate(flow.prefinedAnim().MagicErase(e, e, rays, MSG_NONE));
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_COLOR_ERASE).AddScore("eraseMagic");
    flow.prefinedAnim().CheckDecorateTarget(e);
}

uint32_t DoPawErase(VEraseElement& e, VEraseFlow& flow, VEraseMsgResponse& r, uint32_t originId, bool isCombined,
                    bool hasJam) {
    // The same extra wait goes into the messages and the animation; changing one alone would let
    // the hits and the picture drift apart.
    uint32_t later = isCombined ? VEraseConfig::segConfig().PAW_COMBINE_DELAY : 0;
    r.Erase(e).Pattern(VPatternHelper::ErasePaw(flow.eraseMap(), e.coordinate,
                                                VEraseConfig::segConfig().PAW_DELAY + later, originId, hasJam));
    r.Animate(flow.prefinedAnim().PawErase(e, later));
    // Read after ErasePaw(), so no other id may be drawn in between.
    return flow.eraseMap().counters.GetCurrentId();
}

void Paw(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    bool isMatch = m.name != PatternName::NONE;
    // Of several paws in a match only the one at the centre goes off. The others are erased and
    // drawn toward it, so the match makes one blast.
    if (!isMatch || e.coordinate == m.center) {
        DoPawErase(e, flow, r, m.origin_group_id, isMatch, false);
        return;
    }
    r.Erase(e).BlockCell(e.coordinate, VEraseConfig::segConfig().PAW_DELAY);
    r.Animate(flow.prefinedAnim().CombieToSpecial(e, m.center, 0));
}

// ---- rockets ----
uint32_t LaunchRocket(const Rocket& rocket, VEraseFlow& flow, VEraseMsgResponse& r) {
    uint32_t flight = VPatternHelper::GetNextRocketDelay(flow.eraseMap(), flow.timeline().CurrentTick());
    float seconds = VSegmentConfig::SecondsOf(flight);
    r.Animate(flow.prefinedAnim().FlyPlane(rocket.from, rocket.fx, seconds, rocket.to, rocket.angle));
    return flight;
}

void SpreadJam(VCoordinate co, uint32_t delay, const VEraseFlow& flow, VEraseMsgResponse& r) {
    const VEraseCell* cell = flow.eraseMap().GetCell(co);
    // Cells off the board and cells that can't take jam are skipped.
    if (cell && cell->canSpreadJam) r.Pattern(VPatternHelper::CreateJamPattern({co}, co, delay));
}

// Hits the cross around the square, then sends rockets. The order is fixed: the cross and its jam
// must be in the response before targets are chosen, because the choice plays them ahead.
void Square_Erase_With_Rocket_Number(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r,
                                     int baseCount) {
    const VEraseMap& map = flow.eraseMap();
    EraseAnimSink& anims = flow.prefinedAnim();
    const VCoordinate own = e.coordinate;
    bool hitsOnlyItself = m.msg == MSG_TRIGGER && map.enableSmallRocketArea();
    r.Erase(e);
    VPatternHelper::Blast cross =
        VPatternHelper::EraseSquare(map, own, m.origin_group_id, VEraseConfig::segConfig().Square_Erase_Delay);
    if (hitsOnlyItself) {
        // Replaces the cells as well as the messages, since the jam area below is built from them.
        cross = {{VPatternHelper::CreateEraseMsg(MSG_SQUARE_ERASE, {own})}, {own}};
        r.BlockCell(own, VEraseConfig::segConfig().Square_Erase_Delay).Animate(anims.PlayAudio("m_cross_1", 0.1f));
    } else {
        r.Animate(anims.SmallCrossErase(e));
    }
    MsgPtr jam = VPatternHelper::CreateJamArea(map, own, 0, cross.cells, m.hasJam);
    r.Pattern(cross.messages).Pattern(jam).Animate(anims.NoEffectErase(e, true));
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_MISSILE).AddScore("eraseSquare");
    // GetRocketTarget() plays a forecast of its own, so a square set off in one must stop here or
    // it would ask for targets again.
    if (flow.IsForecasting()) return;

    VMapPickeUtil::RocketRequest request{
        .count = baseCount + VEraseDefine::EXTRA_ROCKET, .hasJam = jam != nullptr, .squares = {&e}};
    // A square triggered before passes no patterns, so the forecast only takes it off the board.
    if (!e.GetCommonValue(VEraseElement::IS_TRIGGERED)) request.patterns = r.patterns;
    float angle = Rocket::FIRST_ANGLE;
    for (VCoordinate target : VMapPickeUtil::GetRocketTarget(request, flow)) {
        uint32_t flight = LaunchRocket({own, target, angle}, flow, r);
        angle += VEraseDefine::ROCKET_ANGLE_STEP;
        r.Pattern(VPatternHelper::EraseSquareSquare_SingleCell(target, flight, m.origin_group_id));
        constexpr uint32_t longerForMany = 50;  // a colour-erase sends many rockets, one after the other
        // Such a target stays reserved longer: a flight of 30 is noted as 80, while the hit itself
        // still lands at 30.
        r.RocketTarget(target, e.isMagicTurn ? flight + longerForMany : flight);
        // An object of several cells is blocked in each of them until the rocket lands, so that no
        // part of it moves away. Without an object the target cell alone is blocked.
        const VEraseElement* there = map.GetElement(target, VElementLayer::OBJECT);
        for (VCoordinate co : there ? there->GetCoordinates() : VMapArea(target.x, target.y, 1, 1).Columns())
            r.BlockCell(co, flight);
        // Rockets carry jam only if the square spread some itself, so a null jam area means none
        // here either.
        if (jam) SpreadJam(target, flight, flow, r);
    }
}

void Square_Erase(VEraseElement& e, const VEraseMsg& m, VEraseFlow& flow, VEraseMsgResponse& r) {
    // The base count is 1; EXTRA_ROCKET is added when the request is made.
    Square_Erase_With_Rocket_Number(e, m, flow, r, 1);
}
}  // namespace VMatch3::VMsgUtil
