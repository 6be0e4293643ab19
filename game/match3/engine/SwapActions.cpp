// What pairs of swapped pieces do.
#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/engine/VSwapOverUtil.h"

namespace VMatch3::VSwapOverUtil {
using Cells = List<VCoordinate>;
using VMsgUtil::PreEraseOnce;

// The one of that group first.
static std::pair<VEraseElement&, VEraseElement&> sort(VEraseElement& from, VEraseElement& to, VElementGroup group) {
    return from.group == group ? std::pair<VEraseElement&, VEraseElement&>(from, to)
                               : std::pair<VEraseElement&, VEraseElement&>(to, from);
}

static void Default(VEraseElement&, VEraseElement&, Msgs& matches, VEraseFlow&, VEraseMsgResponse& r) {
    if (!matches.empty()) r.SwapReversible().Pattern(matches);
}

// ---- a special and another piece: it goes off, and spares the special that the swap may have made ----
template <VElementGroup Special, VMsgUtil::VMsgAction Fire>
static void single(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    r.SwapReversible().IgnoreNextGroupIdBegin(flow.eraseMap(), matches).Pattern(matches);
    Fire(sort(from, to, Special).first, *VPatternHelper::SwapPattern(flow.eraseMap(), from, to), flow, r);
    r.IgnoreNextGroupIdEnd(flow.eraseMap(), matches);
}

static void EraseColor(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    r.SwapReversible().IgnoreNextGroupIdBegin(flow.eraseMap(), matches).Pattern(matches);
    auto [center, other] = sort(from, to, VElementGroup::COLOR_ERASE);
    const VEraseMap& map = flow.eraseMap();
    auto [wave, rays, _] =
        VPatternHelper::EraseColor(map, center, other, VPatternHelper::HasJamsInElements({&from, &to}), 0);
    r.Erase(center).BlockCell(center.coordinate, rays.finishTime).Pattern(wave);
    r.Pattern(VPatternHelper::PassNeighborMsg(map, center.coordinate, rays.finishTime,
                                              flow.eraseMap().counters.GetCurrentId(), 0));
    r.Animate(flow.prefinedAnim().MagicErase(center, center, rays, MSG_NONE));
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_COLOR_ERASE).AddScore("eraseMagic");
    flow.prefinedAnim().CheckDecorateTarget(center);
    constexpr uint32_t before = 2;  // the match goes just before what the rays have hit
    for (auto& m : matches) m->segDelay += rays.finishTime - std::min(rays.finishTime, before);
    r.IgnoreNextGroupIdEnd(flow.eraseMap(), matches);
}

// ---- two specials ----
static void bothGo(VEraseElement& from, VEraseElement& to, const Msgs& matches, VEraseMsgResponse& r) {
    r.SpecialSwap(from.group, to.group).Pattern(matches).Erase(from).Erase(to);
}

static void send(Msgs wave, const Msgs& more, VEraseElement& from, VEraseElement& to, VEraseFlow& flow,
                 VEraseMsgResponse& r) {
    wave.insert(wave.end(), more.begin(), more.end());
    r.Pattern(wave);
    PreEraseOnce({&from, &to}, wave, flow, r);
}

static void LineCross(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    const uint32_t group = flow.eraseMap().counters.GetUniqueId(), wait = VEraseConfig::segConfig().LINE_ERASE_WAIT_SEG;
    VPatternHelper::LineOptions options{
        .hasJam = VPatternHelper::HasJamsInElements({&from, &to}), .groupId = group, .originId = group, .delay = wait};
    VPatternHelper::Line row = VPatternHelper::EraseH(flow.eraseMap(), from.coordinate, options);
    options.ignoreCenter = true;
    VPatternHelper::Line column = VPatternHelper::EraseV(flow.eraseMap(), from.coordinate, options);
    bothGo(from, to, matches, r.SwapIrreversible());
    send(row.messages, column.messages, from, to, flow, r);
    r.Animate(flow.prefinedAnim().LineCross(from.coordinate, &from, &to, row.begin, row.end, column.begin, column.end,
                                            VSegmentConfig::SecondsOf(wait), false));
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_CROSS).AddScore("stripeStripe");
    for (VEraseElement* e : {&from, &to}) flow.prefinedAnim().CheckDecorateTarget(*e);
}

static void LineBomb(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    const VEraseMap& map = flow.eraseMap();
    auto blast = VPatternHelper::EraseThreeLine(map, from.coordinate, 0);
    Msgs jam =
        VPatternHelper::CreateJamThreeLine(map, from.coordinate, VPatternHelper::HasJamsInElements({&from, &to}));
    bothGo(from, to, matches, r.SwapIrreversible());
    send(blast.messages, jam, from, to, flow, r);
    auto edges = VMapPickeUtil::GetThreeLineEdges(map, blast.cells, from.coordinate);
    r.Animate(flow.prefinedAnim().ThreeLineErase(from, &to, edges, "FX_QY_heng_bao", VEraseDefine::fx_dj_daodan));
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_BOMB_LINE).AddScore("stripeBomb");
}

static void SuperBomb(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    auto cells = VMapPickeUtil::SuperBomb(flow.eraseMap(), from.coordinate);
    bool hasJam = VPatternHelper::HasJamsInElements({&from, &to});
    bothGo(from, to, matches, r.SwapReversible());
    send(VPatternHelper::EraseSuperBomb(flow.eraseMap(), from.coordinate, cells, hasJam, 0), {}, from, to, flow, r);
    r.Animate(flow.prefinedAnim().SuperBombErase(from, to, cells));
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_BOMB_BOMB).AddScore("bombBomb");
    for (VEraseElement* e : {&from, &to}) flow.prefinedAnim().CheckDecorateTarget(*e);
}

static void FullScreen(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    const VEraseMap& map = flow.eraseMap();
    auto cells = VMapPickeUtil::FullScreen(map);
    Msgs jam = VPatternHelper::CreateJamFullScreen(map, cells, from.coordinate,
                                                   VPatternHelper::HasJamsInElements({&from, &to}));
    bothGo(from, to, matches, r.SwapReversible());
    send(VPatternHelper::EraseFullScreen(flow.eraseMap(), cells, from.coordinate, 0), jam, from, to, flow, r);
    r.Animate(flow.prefinedAnim().FullScreenErase(from, to));
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_COLOR_COLOR).AddScore("magicMagic");
}

// ---- a colour-erase turns a colour into its partner's kind, and all of them go off ----
static Cells turnColor(VMsgName turn, VElementName made, VEraseElement& from, VEraseElement& to, const Msgs& matches,
                       VEraseFlow& flow, VEraseMsgResponse& r) {
    auto [magic, partner] = sort(from, to, VElementGroup::COLOR_ERASE);
    bool hasJam = VPatternHelper::HasJamsInElements({&from, &to});
    auto [wave, rays, end] = VPatternHelper::MagicTurnSpecial(turn, flow.eraseMap(), from, partner, hasJam, 0,
                                                              flow.eraseMap().counters.GetUniqueId());
    bothGo(from, to, matches, r);
    r.Pattern(wave).BlockCell(from.coordinate, end).BlockCell(to.coordinate, end);
    r.ColorEraseGenSpecial(made, rays.targets.Count());
    r.Animate(flow.prefinedAnim().SimpleErase(partner, 0));
    r.Animate(flow.prefinedAnim().MagicErase(from, magic, rays, turn));
    flow.prefinedAnim().CheckDecorateTarget(magic);
    return std::move(rays.targets);
}

static void LineColor(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    turnColor(MSG_MAGIC_TURN_LINE, VElementName::LINE_H, from, to, matches, flow, r.SwapReversible());
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_LINE_COLOR).AddScore("stripeMagic");
}

static void BombColor(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    turnColor(MSG_MAGIC_TURN_BOMB, VElementName::BOMB, from, to, matches, flow, r.SwapIrreversible());
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_BOMB_COLOR).AddScore("bombMagic");
}

static void SquareColor(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    VEraseMap& map = flow.eraseMap();
    bool hasJam = VPatternHelper::HasJamsInElements({&from, &to});
    Cells turned =
        turnColor(MSG_MAGIC_TURN_SQUARE, VElementName::SQUARE_ERASE, from, to, matches, flow, r.SwapIrreversible());
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_MISSILE_COLOR).AddScore("squareMagic");
    if (map.enableSmallRocketArea())  // one more flies from here
        r.Gen(from.coordinate, VElementName::SQUARE_ERASE, 0, {}, {}, [&flow](VEraseElement& made) {
            flow.prefinedAnim().AddAnim(flow.prefinedAnim().PlayElementAnimation(made, "Normal_rock"));
        });
    if (flow.IsForecasting()) return;
    for (VCoordinate co : turned) {
        auto [wave, area] = VPatternHelper::EraseSquare(map, co, 0, 0);
        if (MsgPtr jam = VPatternHelper::CreateJamArea(map, co, 0, area, hasJam)) wave.push_back(jam);
        VMsgUtil::MarkPreErase(wave, flow, r);
    }
}

// ---- a small rocket brings its partner's effect to other places ----
namespace {
struct SquareCombErase {
    VMsgName msg;
    const char *fx, *tracking, *score;
    static constexpr int baseCount = 1;  // rockets that carry the effect; further ones erase one cell
};
}  // namespace
static void SquareCombo(VEraseElement& from, VEraseElement& to, const Msgs& matches, VEraseFlow& flow,
                        VEraseMsgResponse& r, const SquareCombErase& comb) {
    const VEraseMap& map = flow.eraseMap();
    EraseAnimSink& anims = flow.prefinedAnim();
    auto [square, partner] = sort(from, to, VElementGroup::SQUARE_ERASE);
    VPatternHelper::Blast cross =
        VPatternHelper::EraseSquare(map, from.coordinate, 0, VEraseConfig::segConfig().Square_Erase_Delay);
    for (const VEraseElement* e : {&from, &to})
        if (!cross.cells.Contains(e->coordinate)) cross.cells.push_back(e->coordinate);
    MsgPtr jam = VPatternHelper::CreateJamArea(map, from.coordinate, 0, cross.cells,
                                               VPatternHelper::HasJamsInElements({&from, &to}));
    bothGo(from, to, matches, r.SwapReversible());
    r.Pattern(cross.messages).Pattern(jam).Animate(anims.SmallCrossErase(from));
    for (VEraseElement* e : {&square, &partner})
        r.Animate(anims.NoEffectErase(*e, true))
            .BlockCell(e->coordinate, VEraseConfig::segConfig().Normal_Element_Erase_Seg);

    uint32_t origin = cross.messages.empty() ? 0 : cross.messages[0]->origin_group_id;
    int left = SquareCombErase::baseCount;
    for (VCoordinate target :
         VMapPickeUtil::GetRocketTarget({.count = SquareCombErase::baseCount + VEraseDefine::EXTRA_ROCKET,
                                         .hasJam = jam != nullptr,
                                         .squares = {&square, &partner},
                                         .patterns = r.patterns,
                                         .msg = comb.msg},
                                        flow)) {
        bool carries = left-- > 0;
        VMsgUtil::Rocket rocket{from.coordinate, target};
        if (carries) rocket.fx = comb.fx;
        uint32_t flight = VMsgUtil::LaunchRocket(rocket, flow, r);
        r.RocketTarget(target, flight);
        if (jam)
            VMsgUtil::SpreadJam(target, flight - 1, flow, r);  // before the hit, so that the carried effect spreads it
        r.Pattern(carries ? VPatternHelper::SquareCombPattern(target, comb.msg, flight, origin)
                          : VPatternHelper::EraseSquareSquare_SingleCell(target, flight, origin));
    }
    r.TrackingActivate(comb.tracking).AddScore(comb.score);
}

static void SquareLineH(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    SquareCombo(
        from, to, matches, flow, r,
        {MSG_SQUARE_LINE_H, "fx_cross_line", VEraseDefine::TRACKING_ACTIVATE_HORIZONTAL_MISSILE, "squareStripe"});
}

static void SquareLineV(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    SquareCombo(from, to, matches, flow, r,
                {MSG_SQUARE_LINE_V, "fx_cross_line", VEraseDefine::TRACKING_ACTIVATE_VERTICAL_MISSILE, "squareStripe"});
}

static void SquareBomb(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    SquareCombo(from, to, matches, flow, r,
                {MSG_SQUARE_BOMB, "fx_cross_bomb", VEraseDefine::TRACKING_ACTIVATE_BOMB_MISSILE, "squareBomb"});
}

constexpr int rocketsOfTwoSquares = 3;

// Two squares swapped with each other, where the level keeps their blast as small as that of one.
static void smallSuperSquare(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow,
                             VEraseMsgResponse& r) {
    r.IgnoreNextGroupIdBegin(flow.eraseMap(), matches);
    bothGo(from, to, matches, r.SwapReversible());
    for (VEraseElement* e : {&from, &to}) r.Animate(flow.prefinedAnim().NoEffectErase(*e, true));
    VMsgUtil::Square_Erase_With_Rocket_Number(from, *VPatternHelper::SwapPattern(flow.eraseMap(), from, to), flow, r,
                                              rocketsOfTwoSquares);
    r.IgnoreNextGroupIdEnd(flow.eraseMap(), matches);
}

static void SuperSquare(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    const VEraseMap& map = flow.eraseMap();
    EraseAnimSink& anims = flow.prefinedAnim();
    if (map.enableSmallRocketArea()) return smallSuperSquare(from, to, matches, flow, r);
    VPatternHelper::Blast block =
        VPatternHelper::EraseSquareSquare(map, from.coordinate, VEraseConfig::segConfig().Square_Double_Erase_Delay, 0);
    MsgPtr jam =
        VPatternHelper::CreateJamArea(map, from.coordinate, VEraseConfig::segConfig().Square_Double_Erase_Delay,
                                      block.cells, VPatternHelper::HasJamsInElements({&from, &to}));
    bothGo(from, to, matches, r.SwapReversible());
    r.Animate(anims.Square3x3Erase(from)).Pattern(block.messages).Pattern(jam);
    for (VEraseElement* e : {&from, &to}) r.Animate(anims.NoEffectErase(*e, true));

    uint32_t origin =
        block.messages.empty() ? flow.eraseMap().counters.GetCurrentId() : block.messages[0]->origin_group_id;
    float angle = VMsgUtil::Rocket::FIRST_ANGLE;
    for (VCoordinate target :
         VMapPickeUtil::GetRocketTarget({.count = rocketsOfTwoSquares + 2 * VEraseDefine::EXTRA_ROCKET,
                                         .hasJam = jam != nullptr,
                                         .squares = {&from, &to},
                                         .patterns = r.patterns},
                                        flow)) {
        uint32_t flight = VMsgUtil::LaunchRocket({from.coordinate, target, angle}, flow, r);
        angle += VEraseDefine::ROCKET_ANGLE_STEP;
        r.Pattern(VPatternHelper::EraseSquareSquare_SingleCell(target, flight, origin)).RocketTarget(target, flight);
        if (jam) VMsgUtil::SpreadJam(target, flight, flow, r);
    }
    r.TrackingActivate(VEraseDefine::TRACKING_ACTIVATE_MISSILE_MISSILE).AddScore("squareSquare");
}

// ---- the pairs of the table ----
constexpr std::pair<std::string_view, VSwapAction> _actionMap[] = {
    {"Default", Default},
    {"LineH", single<VElementGroup::LINE_H, VMsgUtil::Line_H>},
    {"LineV", single<VElementGroup::LINE_V, VMsgUtil::Line_V>},
    {"Bomb", single<VElementGroup::BOMB, VMsgUtil::Bomb>},
    {"SquareBase", single<VElementGroup::SQUARE_ERASE, VMsgUtil::Square_Erase>},
    {"EraseColor", EraseColor},
    {"LineCross", LineCross},
    {"LineBomb", LineBomb},
    {"LineColor", LineColor},
    {"SuperBomb", SuperBomb},
    {"BombColor", BombColor},
    {"FullScreen", FullScreen},
    {"SquareLineH", SquareLineH},
    {"SquareLineV", SquareLineV},
    {"SquareBomb", SquareBomb},
    {"SquareColor", SquareColor},
    {"SuperSquare", SuperSquare},
};
void DoSwap(VEraseElement& from, VEraseElement& to, Msgs& matches, VEraseFlow& flow, VEraseMsgResponse& r) {
    const std::string& name = GetActionName(from.group, to.group);
    auto action = std::ranges::find(_actionMap, name, [](auto& a) { return a.first; });
    if (action == std::end(_actionMap)) return Log::Error("No swap action: " + name);
    action->second(from, to, matches, flow, r);
    r.SwapElement(&from, &to);
}
}  // namespace VMatch3::VSwapOverUtil
