// Bombs and colour erases, the merging of a match into its special, and the wave that shows how pieces fall.
#include "engine/core/VectorMath.h"
#include "game/board/anim/Catalogue.h"
#include "game/match3/engine/VMatchSegment.h"
#include "game/match3/engine/VMsgUtil.h"

namespace VMatch3 {
using namespace Catalogue;

// ---- bombs ----
void VPredefinedAnim::RippleGround(VCoordinate center, const Cells& cos, float delay) {
    FlashCellGround(center, delay);
    // The centre has flashed above and is left out, so it does not flash twice if cos holds it.
    // The others wait one gap for each cell of distance: with a gap of 0.05 seconds a cell three
    // away flashes 0.15 after the centre.
    for (VCoordinate co : cos)
        if (co != center)
            FlashCellGround(co, delay + SecondsOf(Timing().BOMB_ERASE_GAP_SEG) * CellsBetween(center, co));
}

EraseAnims VPredefinedAnim::BombErase(Element& e, const Cells& cos) {
    if (isEmptyAnim) return {};
    // The cells and the coordinate are copied now, since the step runs later. The element itself
    // outlives the board and can be held by reference.
    return AtStart([this, &e, cos, co = e.coordinate] {
        const VSegmentConfig& timing = Timing();
        const float fuse = timing.BOMB_ERASE_EFFECT_DELAY;
        // The view is released when the effect begins, so the blast takes the place of the piece
        // without a gap.
        FxWithDuration({.name = "Fx_baozha", .co = co, .onBegin = [this, &e](EffectObject) { ReleaseElementView(e); }});
        BombAreaPush(
            co, {timing.PUSH_AREA_BOMB, timing.PUSH_FORCE_BOMB, timing.PUSH_SPEED_BOMB, timing.PUSH_TIME_BOMB, fuse});
        RippleGround(co, cos, fuse);
        SyncTargets({VLvTarget::BOMB, VLvTarget::ANY_SPECIAL});
        player()->DelayCall(0.2f, [] { PlayAudio("m_double_bomb"); });  // one bomb sounds as two do
    });
}

EraseAnims VPredefinedAnim::SuperBombErase(Element& center, Element& another, const Cells& cos) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(0, [this, &center, &another, cos, co = center.coordinate] {
        const VSegmentConfig& timing = Timing();
        ReleaseElementView(center);
        ReleaseElementView(another);
        // Shown from 0.3 to 4.3 seconds, while both views are already gone at 0.
        ShowFx("FX_baozha_C", co, 4, 0.3f);
        BombAreaPush(co, {timing.PUSH_AREA_2BOMB, timing.PUSH_FORCE_2BOMB, timing.PUSH_SPEED_2BOMB,
                          timing.PUSH_TIME_2BOMB, timing.PUSH_DOUBLE_BOMB_WAIT});
        // This delay is counted in segments and needs SecondsOf, while PUSH_DOUBLE_BOMB_WAIT goes
        // into the push as it is. Mixing the two kinds would put the flashes and the push far
        // apart.
        RippleGround(co, cos, SecondsOf(timing.BOMB_ERASE_SUPER_BOMB_DELAY));
        SyncTargets({VLvTarget::BOMB, VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL});
    });
    return Timed(sequence.Append(After(0.4f, [] { PlayAudio("m_double_bomb"); })));
}

// ---- colour erases ----
static std::string TrailOf(int color) {
    constexpr std::array colors{"lan", "huang", "bai", "lv", "hong", "zi", "fen"};
    // Colours count from 1 and the table from 0, so colour 3 gives "bai". Colours outside are held
    // at the ends: 0 gives "lan" and 9 gives "fen". The upper bound of the clamp must stay the
    // length of the table.
    return std::string("FX_ts_tuowei_") + colors[static_cast<size_t>(std::clamp(color, 1, 7) - 1)];
}

static bool Ignores(const VEraseCell* cell, VMsgName turnMsg) {
    // A missing cell, no message or no element to take it all leave this null, and the answer is
    // then false: such a target keeps its marks.
    const VEraseElement* hit = cell && turnMsg != MSG_NONE ? cell->MsgTarget(turnMsg) : nullptr;
    return hit && VMsgUtil::GetMsgAction(hit->group, turnMsg) == "default";
}

void VPredefinedAnim::ShootRay(VCoordinate center, const Rays& rays, size_t index, VMsgName turnMsg) {
    constexpr uint32_t ticksAhead = 5;    // a ray is seen to arrive before the rules hit its target
    constexpr uint32_t ticksPerTurn = 3;  // targets that turn into specials do so one after the other
    const VCoordinate target = rays.targets[index];
    const float start = SecondsOf(rays.delays[index]), end = SecondsOf(rays.finishTime);
    // The maximum comes before the subtraction because the ticks are unsigned: 12 ticks give 7,
    // while 3 would wrap to a huge number and so give 0.
    const float moveTime = SecondsOf(std::max(rays.flyTimes[index], ticksAhead) - ticksAhead);
    // The element is looked up when the ray is prepared, not when it lands. Its view may go in
    // between, so the test for it waits until the step runs.
    auto mark = [hit = _eraseMap->GetTopElement(target)] {
        if (!hit || !hit->view || (hit->group != VElementGroup::NORMAL && hit->group != VElementGroup::PAW)) return;
        hit->view->PlayAnimation("Normal_rock");
        hit->view->ShowOutLine();
    };
    auto begin = [=, this](EffectObject ray) {
        const Vector2 way = target.ToMapPosition() - center.ToMapPosition();
        ray->rotation.z = SignedAngle({1, 0}, way);
        DOLocalMove(ray, target.ToMapPosition(), moveTime).Then(_mapBoard, mark);
        if (auto beam = ray->FindBelow("beam")) {
            beam->scale.x = 0;
            // The length is the distance in cells: for a target three cells along a row the beam
            // grows from 0 to 3. It takes the same time as the flight, so both arrive together.
            Tween::Scale(ray.Part(beam), {way.Length() / CELL_SIZE, 1, 1}, moveTime);
        }
    };
    // The extra second keeps the trail on the board after it has landed.
    FxWithDuration({TrailOf(rays.color), center, moveTime + 1, start, begin});

    // A target that ignores the message still gets its ray, but nothing marks it afterwards.
    if (Ignores(_eraseMap->GetCell(target), turnMsg)) return;
    // With a message the target at index 4 waits 4 * 3 = 12 ticks longer for its last effect.
    const uint32_t turnsBefore = turnMsg == MSG_NONE ? 0 : ticksPerTurn * static_cast<uint32_t>(index);
    // Fills the time between landing and hit. With a start of 0.2, a flight of 0.3 and an end of
    // 1.0 it shows at 0.5 for 0.5 seconds. finishTime must not lie before the landing, or the
    // duration would be negative.
    ShowFx("FX_ts_A", target, end - start - moveTime, start + moveTime);
    ShowFx("FX_ts_D", target, 1, end + SecondsOf(turnsBefore));
    FlashCellGround(target, end);
}

EraseAnims VPredefinedAnim::MagicErase(Element& center, Element& magic, const Rays& rays, VMsgName turnMsg) {
    if (isEmptyAnim) return {};
    // With nothing to shoot at there is no charge and no shrinking: the piece goes at once, with
    // the closing effect on its own cell.
    if (rays.targets.empty()) {
        return AtStart([this, &magic] {
            ShowFx("FX_ts_E", magic.coordinate);
            SyncTargets({VLvTarget::COLOR_ERASE, VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL});
            ReleaseElementView(magic);
        });
    }
    const VCoordinate co = center.coordinate;
    const float duration = SecondsOf(rays.finishTime);
    // Copies the rays into the step, since the caller's may be gone when it runs.
    Sequence sequence = After(0, [=, this, &magic] {
        ShowFx("fx_ts_B", co, duration);
        if (magic.view) magic.view->PlayAnimation("Magic_charge");
        PlayAudio("m_color_erase");
        for (size_t i = 0; i < rays.targets.size(); ++i)
            if (rays.targets[i] != co) ShootRay(co, rays, i, turnMsg);
        SyncTargets({VLvTarget::COLOR_ERASE, VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL});
    });
    // Comes at finishTime, the same moment at which ShootRay has its targets hit. The shrinking
    // added below then takes another 0.3 seconds before the view is released.
    sequence.Append(After(duration, [this, co] {
        ShowFx("FX_ts_E", co);
        PlayAudio("m_combo_1");
    }));
    AppendCommonErase(magic, sequence);
    return Timed(sequence);
}

EraseAnims VPredefinedAnim::FullScreenErase(Element& from, Element& to) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(0, [this, co = from.coordinate] {
        PlayAudio("m_color_color");
        ShowFx("FX_ts_C", co, 4);
    });
    return Timed(sequence.Append(After(SecondsOf(Timing().FULLSCREEN_DELAY), [this, &from, &to] {
        SyncTargets({VLvTarget::COLOR_ERASE, VLvTarget::SPECIAL_SWAP, VLvTarget::ANY_SPECIAL});
        for (Element* magic : {&from, &to}) {
            CheckDecorateTarget(*magic);
            ReleaseElementView(*magic);
        }
    })));
}

EraseAnims VPredefinedAnim::MagicTurnElement(Element& old, Element& made, float /*delay*/) {
    if (isEmptyAnim) return {};
    PlayAudio("m_booster_put");
    const Ref<VEraseElementView> view = ReplaceView(old, made, "Normal_rock");
    if (!view) return {};
    // Set before the tween starts, so the new view is not seen at full size for a moment. It then
    // grows from nothing.
    view->root()->scale = {0, 0, 1};
    Tween::Scale(RootOf(made), 1, 0.3f).Ease(Ease::OutBack, 3);
    view->ShowOutLine();
    return {};
}

// ---- a match becomes a special ----
static float MergeTimeOf(const VEraseElement& e) {
    const bool isByHand = e.GetCommonValue(VEraseElement::MATCHING_STATE) == static_cast<int>(MatchingState::Manual);
    // A match by hand and one after a fall have their own merge times, and every part of a merge
    // is measured by the one chosen here.
    return SecondsOf(isByHand ? Timing().Combie_Special_Seg : Timing().Combie_Special_Seg_When_Drop);
}

// The flights of one match land one after the other.
static TargetFlight FlightOfMerged(int index) {
    // The piece at index 2 flies 0.15 seconds longer than the first. Its view stays, since the
    // merge releases it.
    return {.removeOldView = false, .addFlyTime = static_cast<float>(index) * 0.075f};
}

static float HeadingTo(VCoordinate to, const VEraseElement& e) {
    return SignedAngle({1, 0}, to.ToMapPosition() - e.coordinate.ToMapPosition());
}

static Tween SquashTowards(const VEraseElement& e, VCoordinate to, float duration) {
    // In the same column the way is vertical, so the piece gets narrower and taller; in the same
    // row it is the other way round. Only a slanting way needs the turned axis. The element must
    // have a view.
    if (to.x == e.coordinate.x) return Tween::Scale(BodyOf(e), {0.7f, 1.2f, 1}, duration);
    if (to.y == e.coordinate.y) return Tween::Scale(BodyOf(e), {1.2f, 0.7f, 1}, duration);
    return e.view->DoRenderScaleByRotatedAxis(HeadingTo(to, e), {0.7f, 1.2f, 1}, duration);
}

EraseAnims VPredefinedAnim::CombieToSpecial(Element& e, VCoordinate to, int index) {
    if (isEmptyAnim) return {};
    constexpr float squashTime = 0.1f;
    const float mergeTime = MergeTimeOf(e);
    Sequence merge;
    if (e.view) {
        // Without a view this block is skipped, and only the release and the flight to the counter
        // remain.
        const float angle = HeadingTo(to, e);
        merge.Call(BodyOf(e), [=, this, &e] {
            auto follow = [angle, &e](EffectObject fx) {
                fx->rotation.z = angle;
                if (!e.view) return;
                // The effect hangs on the view and so travels with the piece. Its position was set
                // for the cell, so it is cleared after the change of parent. If the view has gone
                // by now, the effect stays on the cell.
                fx->SetParent(e.view->object);
                fx->position = {};
            };
            FxWithDuration(
                {.name = "fx_ronghe_B", .co = e.coordinate, .duration = 1.2f * mergeTime, .onBegin = follow});
        });
        merge.Append(SquashTowards(e, to, squashTime)).Call(_mapBoard, [this, co = e.coordinate] {
            PlayAudio("m_combine");
            FlashCellGround(co);
        });
        // The squash is taken out of the merge time, so both together last mergeTime: 0.25 seconds
        // leave 0.15 for the move. The merge times must therefore be longer than squashTime.
        merge.Append(DOLocalMove(e.view->Steer(), to.ToMapPosition(), mergeTime - squashTime).Ease(Ease::InSine));
    }
    merge.Call(_mapBoard, [this, &e] { ReleaseElementView(e); });
    return Timed(merge) + FlyIfCounted(e, FlightOfMerged(index));
}

EraseAnims VPredefinedAnim::CombieErase(Element& e, int index) {
    if (isEmptyAnim) return {};
    Sequence merge = After(0, [this, co = e.coordinate] { FlashCellGround(co); });
    if (e.view) {
        // The two parts add up to the whole merge time: of 0.2 seconds, 0.09 go to swelling and
        // 0.11 to shrinking.
        merge.Append(Tween::Scale(BodyOf(e), 1.2f, 0.45f * MergeTimeOf(e)))
            .Append(Tween::Scale(BodyOf(e), 0, 0.55f * MergeTimeOf(e)));
    }
    merge.Call(_mapBoard, [this, &e] { ReleaseElementView(e); });
    return Timed(merge) + FlyIfCounted(e, FlightOfMerged(index));
}

// The special shows after the time of a match by hand, also when its pieces have merged faster after a fall.
EraseAnims VPredefinedAnim::CombieTurn(Element& e, float /*delay*/) {
    const Ref<VEraseElementView> view = CreateElementView(e);
    if (!view) return {};
    // The view exists from the call on but stays hidden, so the special is not seen among the
    // pieces that still merge into it.
    view->SetVisiable(false);
    Sequence sequence = After(0, [this, co = e.coordinate] { ShowFx("fx_ronghe_A", co); });
    return Timed(sequence.Wait(SecondsOf(Timing().Combie_Special_Seg)).Call(BodyOf(e), [view] {
        view->SetVisiable(true);
        view->PlayAnimation("HeCheng_anima");
    }));
}

// ---- the wave ----
static std::string WaveClipOf(VDirection dir) {
    switch (dir) {
        case VDirection::LEFT: return "qiliang_left";
        case VDirection::BOTTOM: return "qiliang_down";
        case VDirection::TOP: return "qiliang_up";
        // Also takes a direction that is none of the above. QiLangAnimation has left out NONE
        // before it asks.
        default: return "qiliang_right";
    }
}

void VPredefinedAnim::QiLangAnimation(const VEraseMap& map) {
    if (isEmptyAnim) return;
    for (VCoordinate co : map.currentSubArea().Columns()) {
        const VDirection dir = map.GetCellDirection(co, false);
        if (dir == VDirection::NONE) continue;
        // A negative index counts as 0. The wave runs on by 0.03 seconds for each index, so index
        // 4 starts at 0.12.
        const float delay = 0.03f * static_cast<float>(std::max(map.GetCellIndex(co), 0));
        auto turn = [dir](EffectObject fx) { fx->rotation.z = AngleOf(dir); };
        FxWithDuration({.name = "fx_bolang", .co = co, .delay = delay, .onBegin = turn});
        const VEraseCell* cell = map.GetCell(co);
        // The wave passes over such a cell, but its pieces do not lean.
        if (!cell || !cell->canDrop || !cell->canSwap) continue;
        auto lean = [dir](Element& e) { e.view->PlayAnimation(WaveClipOf(dir)); };
        // The pieces are looked up when the delay is over, so those that lie in the cell by then
        // are the ones that lean.
        TweenDelay([cell, lean] { ForEachShownFrom(VElementLayer::FLAP, *cell, lean); }, delay);
    }
}
}  // namespace VMatch3
