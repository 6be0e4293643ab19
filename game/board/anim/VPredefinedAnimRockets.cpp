// What flies: rockets along rows and columns, and planes to their targets.
#include "game/activities/streak/VGameConstantWinBaseDialog.h"
#include "game/board/anim/Catalogue.h"
#include "game/board/views/VErasePlaneElement.h"
#include "game/level/hud/EnergyMeter.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/runtime/BezierCurve.h"

namespace VMatch3 {
using namespace Catalogue;

// Stages the specials that shoot along lines, blast squares or send a plane. Line erases release
// the special, push the pieces along the line and, through Rockets, fire two rockets in opposite
// directions. StepsTo measures such a line: from (4, 3) to (0, 3) going left it gives 4. The plane
// methods mark the target, fly a path fixed at the call and end in LandPlane. Flights run on their
// own, while the returned timelines count the same time beside them, so a change of timing must be
// made in both.
static int StepsTo(VCoordinate end, VCoordinate center, VDirection dir) {
    return static_cast<int>(VCoordinate::Dot(end - center, VCoordinate::zero + dir));
}

// ---- rockets; their ends may lie beyond the board ----

// The rocket flies at an even speed, since the rules clear its cells in even steps.
void VPredefinedAnim::FireRocket(VCoordinate center, VDirection dir, VCoordinate end, const std::string& rocketFx,
                                 float delay) {
    const float timePerCell = SecondsOf(Timing().LINE_ERASE_GAP_SEG);
    const int cells = StepsTo(end, center, dir);
    const float flyTime = timePerCell * static_cast<float>(cells);
    // The count starts at 1 because Rockets flashes the centre itself. With 0.05 s per cell the
    // third cell flashes 0.15 s after the launch, in step with the rocket.
    for (int i = 1; i <= cells; ++i)
        FlashCellGround(center + (VCoordinate::zero + dir) * i, delay + timePerCell * static_cast<float>(i));

    const Vector2 halfCell = VEraseDefine::DirectionToVec(dir) * (CELL_SIZE / 2.f);
    // The rocket stops at the near edge of the end cell, not at its middle. Going left, that is
    // the right edge.
    const Vector2 stop = end.ToMapPosition() - halfCell;
    auto begin = [=](EffectObject rocket) {
        rocket->rotation.z = AngleOf(dir);
        // The effect exists from the start, so the rocket waits in place until the delay is over.
        DOLocalMove(rocket, stop, flyTime).Ease(Ease::Linear).Delay(delay);
    };
    // The effect has to live through the wait and the flight, and then a little longer before it
    // is removed.
    const float duration = delay + flyTime + Timing().LINE_ERASE_EFFECT_REMOVE_DELAY;
    FxWithDuration({.name = rocketFx, .co = center, .duration = duration, .onBegin = begin, .offset = halfCell * 0.6f});
    // A burst is shown only if the rocket was stopped inside the board. If the end lies beyond it,
    // the rocket just flies out.
    if (_eraseMap->IsInBox(end)) ShowFxAt(VEraseDefine::fx_dj_daodan_b, stop, 1, delay + flyTime);
}

EraseAnims VPredefinedAnim::Rockets(VCoordinate center, VDirection dir, VCoordinate end, VCoordinate oppositeEnd,
                                    const std::string& rocketFx, float delay, const std::string& audioName) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(0, [=, this] {
        // The centre belongs to both rockets, so it is flashed here once and not in FireRocket.
        FlashCellGround(center, delay);
        FireRocket(center, dir, end, rocketFx, delay);
        FireRocket(center, VEraseDefine::OppDir(dir), oppositeEnd, rocketFx, delay);
    });
    // The pair shares one sound, played when both rockets start to move.
    return Timed(sequence.Append(After(delay, [audioName] { PlayAudio(audioName); })));
}

EraseAnims VPredefinedAnim::RocketLineH(VCoordinate center, VCoordinate leftEnd, VCoordinate rightEnd,
                                        const std::string& rocketFx, float delay, const std::string& audioName) {
    return Rockets(center, VDirection::LEFT, leftEnd, rightEnd, rocketFx, delay, audioName);
}

EraseAnims VPredefinedAnim::RocketLineV(VCoordinate center, VCoordinate upEnd, VCoordinate downEnd,
                                        const std::string& rocketFx, float delay, const std::string& audioName) {
    return Rockets(center, VDirection::TOP, upEnd, downEnd, rocketFx, delay, audioName);
}

void VPredefinedAnim::PushAlong(VCoordinate center, VDirection dir, VCoordinate end, VCoordinate oppositeEnd) {
    const VDirection opposite = VEraseDefine::OppDir(dir);
    // Each side is measured along its own direction, so both counts are positive: with the centre
    // at x = 4 and ends at 0 and 8, both are 4.
    LinePushTween(center, dir, StepsTo(end, center, dir), true);
    LinePushTween(center, opposite, StepsTo(oppositeEnd, center, opposite), false);
}

EraseAnims VPredefinedAnim::LineErase(Element& e, VDirection dir, VCoordinate end, VCoordinate oppositeEnd,
                                      bool removeView, const std::string& fxName, const std::string& rocketFx) {
    if (isEmptyAnim) return {};
    const VCoordinate co = e.coordinate;
    const EraseAnims own = AtStart([=, this, &e] {
        auto begin = [=, this, &e](EffectObject fx) {
            // The view goes when the effect begins, so that the piece does not vanish before there
            // is something in its place.
            if (removeView) ReleaseElementView(e);
            if (dir != VDirection::TOP) return;
            // The effect is made for a row; for a column it is turned by a quarter and mirrored.
            fx->rotation.z = -90;
            fx->scale = {-1, 1, 1};
        };
        FxWithDuration({.name = fxName, .co = co, .duration = 4, .onBegin = begin});
        // Without an effect name the release does not depend on begin but is done right here.
        if (fxName.empty() && removeView) ReleaseElementView(e);
        PushAlong(co, dir, end, oppositeEnd);
        SyncTargets({VLvTarget::LINE_ERASE, VLvTarget::ANY_SPECIAL});
    });
    // The pieces are pushed at once, while the rockets wait for their own delay. Both parts start
    // together, since the delay is already inside Rockets.
    return own + Rockets(co, dir, end, oppositeEnd, rocketFx, SecondsOf(Timing().LINE_ERASE_WAIT_SEG), "m_line_erase");
}

EraseAnims VPredefinedAnim::LineHErase(Element& e, VCoordinate leftEnd, VCoordinate rightEnd, bool removeView,
                                       const std::string& fxName, const std::string& rocketFx) {
    return LineErase(e, VDirection::LEFT, leftEnd, rightEnd, removeView, fxName, rocketFx);
}

EraseAnims VPredefinedAnim::LineVErase(Element& e, VCoordinate upEnd, VCoordinate downEnd, bool removeView,
                                       const std::string& fxName, const std::string& rocketFx) {
    return LineErase(e, VDirection::TOP, upEnd, downEnd, removeView, fxName, rocketFx);
}

EraseAnims VPredefinedAnim::LineCross(VCoordinate co, Element* from, Element* to, VCoordinate leftEnd,
                                      VCoordinate rightEnd, VCoordinate upEnd, VCoordinate downEnd, float delay,
                                      bool isBooster) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(0, [=, this] {
        if (isBooster) {
            // A booster has no pieces of its own on the board, so it shows its effect and leaves
            // the two elements alone.
            ShowFx("fx_ui_dj_shizi", co, 4);
            return PlayAudio("m_booster_cross");
        }
        for (Element* line : {from, to})
            if (line) ReleaseElementView(*line);
    });
    // The push waits for the same delay as the rockets, so the pieces move when the rockets take
    // off.
    sequence.Append(After(delay, [=, this] {
        PushAlong(co, VDirection::LEFT, leftEnd, rightEnd);
        PushAlong(co, VDirection::TOP, upEnd, downEnd);
        SyncTargets({VLvTarget::LINE_ERASE, VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL});
    }));
    const std::string rocketFx = isBooster ? "fx_ui_dj_shizi_A" : VEraseDefine::fx_dj_daodan;
    // The rockets get the delay themselves and are therefore added beside the sequence. Appending
    // them would make them wait twice.
    return Timed(sequence) + RocketLineH(co, leftEnd, rightEnd, rocketFx, delay, "m_line_erase") +
           RocketLineV(co, upEnd, downEnd, rocketFx, delay, "m_line_erase");
}

void VPredefinedAnim::FireThreeLines(VCoordinate center, bool areColumns, const Edges& edges,
                                     const std::string& rocketFx) {
    const auto& [leftmost, rightmost, lowest, highest] = edges;
    const VDirection dir = areColumns ? VDirection::TOP : VDirection::LEFT, opposite = VEraseDefine::OppDir(dir);
    for (size_t line = 0; line < 3; ++line) {
        // The lines lie at -1, 0 and 1 from the centre. Only the two outer ones get a push range;
        // the middle one has zero.
        const int aside = static_cast<int>(line) - 1, range = aside == 0 ? 0 : Timing().PUSH_AREA_3LINE;
        // Columns stand side by side in x, rows in y: around (4, 4) the columns start at (3, 4),
        // (4, 4) and (5, 4). The arrays in edges must be in this same order.
        const VCoordinate start = center + (areColumns ? VCoordinate{aside, 0} : VCoordinate{0, aside});
        const VCoordinate end = areColumns ? VCoordinate{start.x, highest[line]} : VCoordinate{leftmost[line], start.y};
        const VCoordinate oppositeEnd =
            areColumns ? VCoordinate{start.x, lowest[line]} : VCoordinate{rightmost[line], start.y};
        // This method returns nothing, so the rockets are played directly. They get no sound name,
        // as ThreeLineErase plays one sound for all.
        PlayNow(Rockets(start, dir, end, oppositeEnd, rocketFx, SecondsOf(Timing().LINE_ERASE_WAIT_SEG), ""));
        ThreeLinePushTween(start, dir, StepsTo(end, start, dir), range, true);
        ThreeLinePushTween(start, opposite, StepsTo(oppositeEnd, start, opposite), range, false);
    }
}

// The centre is a special or a packing box, and the erase of a packing box has counted it already.
EraseAnims VPredefinedAnim::ThreeLineErase(Element& center, Element* other, const Edges& edges,
                                           const std::string& boomFx, const std::string& rocketFx) {
    if (isEmptyAnim) return {};
    // The coordinate is copied, because the columns are fired long after the view of the centre
    // has been released.
    const VCoordinate co = center.coordinate;
    const float wait = SecondsOf(Timing().LINE_ERASE_THREE_WAIT_SEG);
    Sequence sequence = After(0, [=, this, &center] {
        if (VEraseDefine::IsSpecialElement(center.group)) CheckDecorateTarget(center);
        if (other) CheckDecorateTarget(*other);
        ShowFx(boomFx, co);
    });
    // The rows go first and the columns second. If the wait were 0.3 s and the interval 0.2 s, the
    // rows would fire at 0.3 s, the second boom would come at 0.5 s and the columns at 0.8 s.
    sequence.Append(After(wait, [=, this, &center] {
        FireThreeLines(co, false, edges, rocketFx);
        // The targets are synced with the rows only, so the erase does not report itself again
        // with the columns.
        SyncTargets({VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL, VLvTarget::BOMB, VLvTarget::LINE_ERASE});
        PlayAudio("m_line_erase3");
        ReleaseElementView(center);
        if (other) ReleaseElementView(*other);
    }));
    sequence.Append(After(SecondsOf(Timing().LINE_ERASE_THERR_INTERVAL), [=, this] { ShowFx(boomFx, co); }));
    return Timed(sequence.Append(After(wait, [=, this] { FireThreeLines(co, true, edges, rocketFx); })));
}

// ---- squares ----
EraseAnims VPredefinedAnim::SmallCrossErase(Element& e) {
    if (isEmptyAnim) return {};
    const VCoordinate co = e.coordinate;
    const VSegmentConfig& timing = Timing();
    // The effect starts 0.1 s before the erase, so the configured delay must not be shorter than
    // that.
    Sequence sequence = After(SecondsOf(timing.Square_Erase_Delay) - 0.1f, [this, co] {
        PlayAudio("m_cross_1");
        ShowFx("fx_shizi_A", co, 4);
        SyncTargets({VLvTarget::SQUARE_ERASE, VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL});
    });
    // This wait starts after the first one, so the two add up. Square_Plane_Launch_Wait is used as
    // seconds, whereas the delay above is converted from segments.
    return Timed(sequence.Append(After(timing.Square_Plane_Launch_Wait - 0.1f, [this, co, &timing] {
        FlashCellGround(co);
        for (VDirection dir : VEraseDefine::ALL_DIRS) FlashCellGround(co + dir);
        BombAreaPush(co, {timing.PUSH_AREA_ROCKET, timing.PUSH_FORCE_ROCKET, timing.PUSH_SPEED_ROCKET,
                          timing.PUSH_TIME_ROCKET, 0});
    })));
}

EraseAnims VPredefinedAnim::SquareErase(Element& e) {
    if (isEmptyAnim) return {};
    // Only the coordinate is captured, so the step does not need the element any more.
    return AtStart([this, co = e.coordinate] { ShowFx("fx_shizi_A", co, 4); });
}

EraseAnims VPredefinedAnim::Square3x3Erase(Element& e) {
    if (isEmptyAnim) return {};
    return AtStart([this, co = e.coordinate] {
        ShowFx("fx_shizi_C", co, 4);
        BlastBlock(co, SecondsOf(Timing().Square_Double_Erase_Delay));
        SyncTargets({VLvTarget::SQUARE_ERASE, VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL});
    });
}

// ---- planes ----
void VPredefinedAnim::PlayLockElementEffect(VCoordinate co) {
    const Element* top = _eraseMap->GetTopElement(co);
    // The mark grows with the longer side of what lies on top: an element of 2 by 1 gets scale 2,
    // an empty cell gets 1.
    const int size = top ? std::max(top->width, top->height) : 1;
    FxWithDuration({.name = "FX_tishi",
                    .co = co,
                    .scale = static_cast<float>(size),
                    .offset = MiddleOfTop(co) - co.ToMapPosition()});
}

void VPredefinedAnim::LandPlane(const std::string& fxName, VCoordinate target, Vector2 point, float scale) {
    PlayAudio("m_cross_2");
    // The effect appears where the plane really ends, at the point worked out when it took off.
    // The flash below looks up what lies on top now.
    FxWithDuration({.name = fxName, .co = target, .scale = scale, .offset = point - target.ToMapPosition()});
    FlashTop(target);
}

// The plane rises where it was, turns to its own heading, and takes a wide bend to its target.
EraseAnims VPredefinedAnim::FlyPlane(VCoordinate co, const std::string& flyFxName, float duration, VCoordinate target,
                                     float zAngle) {
    if (isEmptyAnim || target == VCoordinate::invalid) return {};
    const Vector2 from = co.ToMapPosition(), to = MiddleOfTop(target);
    // The plane lands 0.12 s before the given duration is over.
    const float flightTime = duration - 0.12f, launchWait = Timing().Square_Plane_Launch_Wait;
    auto begin = [=](EffectObject fx) {
        constexpr float restingAngle = 52, rise = 0.3f;
        const Ref<VErasePlaneElement> plane = fx->Get<VErasePlaneElement>();
        // A heading within one degree of the resting angle needs no turn, and its time goes to the
        // flight instead.
        const float turnTime = std::fabs(zAngle - restingAngle) > 1 ? 0.15f : 0;
        plane->SetHeading(restingAngle);
        Sequence flight;
        flight.Wait(launchWait).Call(fx, [=] {
            plane->PlayLaunch();
            plane->SetShadow(flightTime - launchWait);
        });
        flight.Wait(rise).Append(plane->TurnTo(zAngle, turnTime));
        // What is left after the launch, the rise and the turn is spent on the bend. With a
        // duration of 1.5 s, a launch wait of 0.2 s and a turn, that is 1.38 - 0.2 - 0.15 - 0.3 -
        // 0.02 = 0.71 s. A very short duration gives zero, never a negative time.
        flight.Append(plane->Follow(VErasePlaneElement::SteeredPath(from, zAngle, to, to.x < from.x),
                                    std::max(0.f, flightTime - launchWait - turnTime - rise - 0.02f)));
    };
    Sequence sequence = After(0, [=, this] {
        PlayLockElementEffect(target);
        FxWithDuration({.name = flyFxName, .co = co, .duration = flightTime, .onBegin = begin});
    });
    // The landing is timed by this sequence and not by the flight, which ends 0.02 s earlier. A
    // changed flightTime must reach both.
    return Timed(sequence.Append(After(flightTime, [=, this] { LandPlane("fx_shizi_baozha", target, to); })));
}

EraseAnims VPredefinedAnim::EnergySpade(VCoordinate co, float initAngle, float duration) {
    if (isEmptyAnim || !_gameUI) return {};
    const Vector2 from = _mapBoard->World2Local(_gameUI->Energy()->Position()), to = MiddleOfTop(co);
    // The meter's preparation is part of the duration: of 2 s with 0.5 s of preparation, 1.5 s
    // remain for the flight. The duration must therefore be the longer of the two.
    const float prepareTime = EnergyMeter::ENERGY_PREPARE_TIME, flightTime = duration - prepareTime;
    auto launch = [=, this](EffectObject fx) {
        PlayAudio("m_airplane_fly");
        // The effect was created at the target's cell, so it has to be moved to the meter before
        // the flight starts.
        fx->position = from;
        const Ref<VErasePlaneElement> plane = fx->Get<VErasePlaneElement>();
        plane->SetHeading(initAngle);
        plane->SetShadow(flightTime);
        plane->Follow(VErasePlaneElement::SteeredPath(from, initAngle, to, true), flightTime);
        Tween::Scale(fx, _mapBoard->contentScale(), flightTime);
    };
    auto arrive = [=, this](EffectObject) {
        // The UI is asked for again, since it may have been closed during the flight.
        if (_gameUI) _gameUI->Energy()->EnergyEnd();
        LandPlane("fx_zhifeiji", co, to, _mapBoard->defaultContentScale());
    };
    return AtStart([=, this] {
        PlayLockElementEffect(co);
        PlayAudio("m_airplane_start");
        // The meter prepares first; the effect waits for prepareTime, then calls launch, and calls
        // arrive when its flight time is over.
        if (_gameUI) _gameUI->Energy()->EnergyPrepare();
        FxWithDuration({"fx_energy_rocket", co, flightTime, prepareTime, launch, arrive});
    });
}

// The plane starts at the win streak's dialog, or without that in the corner of the board.
EraseAnims VPredefinedAnim::PreClearPlane(VCoordinate co, float initAngle, float duration) {
    if (isEmptyAnim) return {};
    const Ref<VGameConstantWinBaseDialog> dialog = VGameConstantWinBaseDialog::Instance();
    const Ref<SceneObject> icon = dialog ? dialog->GetBoosterTransform(co) : nullptr;
    const Vector2 from = icon ? Vector2(_mapBoard->World2Local(icon->WorldPosition()))
                              : _eraseMap->currentSubArea().leftBottom.ToMapPosition();
    const Vector2 to = MiddleOfTop(co), way = to - from;
    auto launch = [=](EffectObject fx) {
        constexpr int legs = 10;
        // The handle lies beside the midpoint, as far out as the whole way is long. For a way of
        // (200, 0) it is (100, 200) from the start, and the curve itself rises to half of that,
        // 100.
        const QuadraticBezierCurve curve(from, from + way * 0.5f + Vector2{-way.y, way.x}, to);
        std::vector<Vector3> points;
        // Ten legs need eleven points, so that both the start and the target are among them.
        for (int i = 0; i <= legs; ++i) points.push_back(curve.GetPosition(static_cast<float>(i) / legs));
        PlayAudio("m_airplane_fly");
        fx->position = from;
        const Ref<VErasePlaneElement> plane = fx->Get<VErasePlaneElement>();
        plane->SetHeading(initAngle);
        plane->SetShadow(duration);
        plane->Follow(points, duration);
    };
    return AtStart([=, this] {
        PlayLockElementEffect(co);
        PlayAudio("m_airplane_start");
        // There is no preparation here, so the plane leaves at once and uses the full duration. It
        // lands at the point found at the call, even if the target has moved since.
        FxWithDuration({"fx_energy_rocket_01", co, duration, 0, launch,
                        [=, this](EffectObject) { LandPlane("fx_zhifeiji", co, to); }});
    });
}
}  // namespace VMatch3
