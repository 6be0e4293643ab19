// The answers to the player's hand, and the hints when it hesitates.
#include "engine/view/LineRenderer.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/anim/Catalogue.h"
#include "game/board/views/ObstacleViews.h"
#include "game/board/views/VEraseDecorationAreaView.h"
#include "game/runtime/GameUtils/Geometry.h"

namespace VMatch3 {
using namespace Catalogue;

// Builds the tweens and effects that answer a swap, a refused move or a tap, and runs the hint
// that repeats until it is hidden. The swap and refusal methods hand their animation to the
// caller, or an empty one when there is nothing to wait for; taps and hints start by themselves.
// HintNormal starts `_hint.loop`, whose rounds call Breathe and Pulse, and HideHint must end it
// before another can start. Markers stay in `_tapEffect` or `_hint` until GiveBack returns them
// and clears the reference, so giving back twice does nothing.
static void GiveBack(Ref<SceneObject>& fx) {
    if (fx) VEraseElementPool::Instance()->PutFx(fx->name, fx);
    fx = nullptr;
}

// ---- swaps ----
void VPredefinedAnim::KillHintBounce(VEraseElementView& view) { view.Nudge({}); }

// The dragged piece swells and passes over the other, which shrinks. `isFrom` is the one that shrinks: it now lies
// where the drag began. A special that is dragged onto another moves alone, and shrinks too.
EraseAnims VPredefinedAnim::Swap(Element& e, bool isFrom, bool checkEnd) {
    if (isEmptyAnim || !e.view) return {};
    const Ref<VEraseElementView> view = e.view;
    KillHintBounce(*view);
    const float duration = SecondsOf(Timing().SWAP_SEG), size = isFrom ? 0.85f : 1.15f;
    const engine::Target body = BodyOf(e), place = view->Steer();
    Sequence sequence;
    sequence.Call(body, [view, isFrom] {
        PlayAudio("m_exchange");
        view->SetSortingLayer(isFrom ? SortingLayer::Element : SortingLayer::Effect);
    });
    // The size peaks at half time and is back at 1 on arrival: with 0.2 s the dragged piece
    // reaches 1.15 at 0.1 s. The layer goes back last, or the piece would stay on the effect
    // layer.
    sequence.Append(DOLocalMove(place, e.coordinate.ToMapPosition(), duration).Ease(Ease::OutSine))
        .Join(Tween::Scale(body, {size, size, 1}, duration / 2).Ease(Ease::OutCubic))
        .Insert(duration / 2, Tween::Scale(body, 1, duration / 2).Ease(Ease::InCubic))
        .Call(body, [view] { view->SetSortingLayer(SortingLayer::Element); });
    if (checkEnd) sequence.Call(place, [view, co = e.coordinate] { view->SetPosition(co); });
    return Timed(sequence);
}

EraseAnims VPredefinedAnim::SwapEffect(Element& e, bool horizontal) {
    if (isEmptyAnim || !e.view) return {};
    // Half the way from the target cell back to where the view still stands, which is the edge
    // between the two. Read it before the swap moves the view: with the view at x 80 and the cell
    // at 0 the offset is 40.
    const Vector2 toEdge = (Vector2(e.view->object->position) - e.coordinate.ToMapPosition()) * 0.5f;
    auto turn = [horizontal](EffectObject fx) { fx->rotation.z = horizontal ? 0 : 90; };
    FxWithDuration({.name = "fx_ronghe_C", .co = e.coordinate, .duration = 0.6f, .onBegin = turn, .offset = toEdge});
    return {};
}

EraseAnims VPredefinedAnim::SpecialSwapEffect(VCoordinate from, VCoordinate to) {
    if (isEmptyAnim) return {};
    // The name is looked up now and kept, because the pieces may have left the map when the 0.1 s
    // are over.
    return Timed(After(0.1f, [this, to, name = GetMixEffectName(from, to)] {
        PlayAudio("m_combine_special");
        ShowFx(name, to);
    }));
}

std::string VPredefinedAnim::GetMixEffectName(VCoordinate from, VCoordinate to) const {
    int bombs = 0, lines = 0, squares = 0, colorErases = 0;
    for (VCoordinate co : {from, to}) {
        const Element* e = _eraseMap->GetElement(co, VElementLayer::OBJECT);
        if (!e) continue;
        bombs += e->group == VElementGroup::BOMB;
        lines += VEraseDefine::IsLineErase(e->group);
        squares += e->group == VElementGroup::SQUARE_ERASE;
        colorErases += e->group == VElementGroup::COLOR_ERASE;
    }
    // A bomb with a square matches none of the first three and gets the square's effect. A square
    // with a colour erase, like two colour erases, gets an empty name.
    if (bombs == 2) return "fx_ronghe";
    if (lines == 2) return "fx_ronghe_HS";
    if (bombs == 1 && lines == 1) return "fx_ronghe_3x3";
    return squares > 0 && colorErases == 0 ? "fx_ronghe_feiji" : "";
}

// Squares and colour erases stay, since they play a part of their own in what follows. Of two squares only one does.
EraseAnims VPredefinedAnim::SpecialSwap(Element& from, Element& to) {
    if (isEmptyAnim) return {};
    Sequence sequence;
    if (from.view) {
        from.view->SetSortingLayer(SortingLayer::Effect);
        sequence.Append(DOLocalMove(from.view->Steer(), from.coordinate.ToMapPosition(), 0.25f).Ease(Ease::OutSine));
    }
    auto staysOn = [](const Element& e) {
        return e.group == VElementGroup::SQUARE_ERASE || e.group == VElementGroup::COLOR_ERASE;
    };
    const bool areSquares = from.group == VElementGroup::SQUARE_ERASE && to.group == from.group;
    // The steps follow each other: a bomb on a line takes 0.25 + 0.1 + 0.1 = 0.45 s. Of two
    // squares the moved one fades, 0.35 s; a square with a colour erase just moves, 0.25 s.
    if (from.view && (areSquares || !staysOn(from))) sequence.Append(from.view->DoAlpha(1, 0, 0.1f));
    if (to.view && !staysOn(to)) sequence.Append(to.view->DoAlpha(1, 0, 0.1f));
    return Timed(sequence);
}

// ---- refused moves ----
EraseAnims VPredefinedAnim::InValidMove(VCoordinate co, VDirection dir) {
    // ShakeHead does not test `isEmptyAnim`; treating the cell as missing here keeps it from being
    // reached.
    const VEraseCell* cell = isEmptyAnim ? nullptr : _eraseMap->GetCell(co);
    if (!cell) return {};
    EraseAnims shakes;
    if (cell->canSwap) {
        ForEachFrom(VElementLayer::SPIDER_NET, *cell, [&](Element& e) { shakes = shakes + InValidMoveAnim(e, dir); });
    } else if (const Element* top = cell->GetTopElementExceptBubble(VElementLayer::BEAR)) {
        const List<VElementGroup> holders{VElementGroup::CIRRUS, VElementGroup::JELLY, VElementGroup::ICE};
        if (holders.Contains(top->group)) PlayElementTap(co);
        if (cell->Get(VElementLayer::OBJECT))
            ForEachFrom(VElementLayer::CIRRUS, *cell, [&](Element& e) { shakes = shakes + ShakeHead(e); });
    }
    return shakes;
}

// A piece that is on its way to another cell is left alone.
EraseAnims VPredefinedAnim::InValidMoveAnim(Element& e, VDirection dir) {
    if (isEmptyAnim || !e.view || e.dropInfo.hasMove()) return {};
    const Vector2 rest = e.coordinate.ToMapPosition(), way = VEraseDefine::DirectionToVec(dir);
    const engine::Target place = e.view->Steer();
    // The targets are measured from the cell, not from where the piece is, so a shake begun off
    // centre still ends on the cell. Along +x it visits 15, -5 and 0 in 0.39 s.
    return Timed(Sequence()
                     .Append(DOLocalMove(place, rest + way * 15, 0.09f).Ease(Ease::OutCubic))
                     .Append(DOLocalMove(place, rest - way * 5, 0.15f).Ease(Ease::InOutSine))
                     .Append(DOLocalMove(place, rest, 0.15f).Ease(Ease::InOutSine)));
}

// Tells that the element cannot be moved.
EraseAnims VPredefinedAnim::ShakeHead(Element& e) {
    if (!e.view || e.dropInfo.hasMove() || e.layer > VElementLayer::OBJECT) return {};
    const Vector2 rest = e.coordinate.ToMapPosition();
    const engine::Target place = e.view->Steer();
    Sequence shake;
    for (const float side : {9.f, -9.f, 6.f, -6.f, 0.f})
        shake.Append(DOLocalMove(place, rest + Vector2{side, 0}, 0.07f).Ease(Ease::InOutSine));
    return Timed(shake);
}

// ---- taps ----
void VPredefinedAnim::PlayElementTap(VCoordinate co) {
    Element* top = _eraseMap->GetTopElement(co);
    if (!top || !top->view) return;
    // A rope cell draws just its links to the right and the top. Those to the left and below
    // belong to the neighbours' views, so these must play too; a missing neighbour is skipped.
    if (auto* rope = dynamic_cast<VEraseRopeElement*>(top)) {
        for (const Element* part : {rope, rope->left, rope->bottom})
            if (auto view = part ? part->view.as<VEraseRopeView>() : nullptr) view->PlayClick();
        return;
    }
    const VElementCfgItem& config = ConfigOf(*top);
    PlayConfigured(*top, config, config.tap_anim);
    ShowFx(config.tap_fx, top->coordinate);
}

void VPredefinedAnim::ShowTapEffect(VCoordinate co, bool canSwap) {
    if (isEmptyAnim) return;
    // The old marker goes back even if the new cell cannot swap, so at most one is out.
    GiveBack(_tapEffect);
    if (canSwap) {
        _tapEffect = TakeFx("TapEffect");
        _tapEffect->position = co.ToMapPosition();
    }
    PlayElementTap(co);
}

void VPredefinedAnim::HideTapEffect() { GiveBack(_tapEffect); }

void VPredefinedAnim::ShowTapEffect(VCoordinate co) {
    if (isEmptyAnim) return;
    if (auto area = _mapBoard->currentMapGrid()->GetDecorationByCoordinate(co)) area->PlayClickAnimation();
}

// ---- hints ----
namespace {
// One stretch of a breath, with the values reached at its end; `glow` is the outline's alpha.
// BreathOf and Breathe read the same table, which keeps motion and light in step over its 1.75 s.
struct BreathLeg {
    float seconds, reach, scale, glow;
    Ease ease = Ease::OutSine;
};
constexpr BreathLeg breath[] = {
    {0.5f, 0.13f, 1.1f, 1}, {0.175f, 0.1f, 1.08f, 0.9f}, {0.175f, 0.13f, 1.1f, 1}, {0.9f, 0, 1, 0, Ease::OutBack}};

// The piece swells, leans by a part of `way`, and comes back.
Sequence BreathOf(const VEraseElement& e, Vector2 way) {
    Sequence sequence;
    // `reach` counts from the rest position, not from the leg before: with `way` = (80, 0) the
    // root goes to 10.4, 8, 10.4 and 0.
    for (const BreathLeg& leg : breath) {
        sequence.Append(DOLocalMove(RootOf(e), way * leg.reach, leg.seconds).Ease(leg.ease))
            .Join(Tween::Scale(RootOf(e), leg.scale * VEraseDefine::NORMAL_SCALE, leg.seconds).Ease(leg.ease));
    }
    return sequence;
}

VEraseElement* HintedIn(const VEraseCell* cell) {
    return cell ? cell->GetTopElementExceptHintIgnoreLayers(VElementLayer::BEAR) : nullptr;
}

bool IsShownPiece(const VEraseElement* e) {
    if (!e || !e->view) return false;
    return e->group == VElementGroup::NORMAL || e->group == VElementGroup::PAW ||
           VEraseDefine::IsSpecialElement(e->group);
}
}  // namespace

void VPredefinedAnim::HintNormal(const Cells& cos, VCoordinate from, VCoordinate to, bool isSpecialSwap,
                                 bool justHighlightAndScale) {
    // The loop repeats forever, so a new hint is ignored until HideHint has ended the old one.
    if (isEmptyAnim || !_hint.loop.Ended()) return;
    Cells hinted = cos;
    // Takes both ends out, so that `from` is not listed twice when it is added below. With cos {A,
    // B, C}, from C and to D, `others` is {A, B} and `hinted` {A, B, C}.
    std::erase_if(hinted, [&](VCoordinate co) { return co == from || co == to; });
    // Copied before `from` is added: Breathe already nudges that piece, and Pulse would nudge it
    // again without the lean.
    const Cells others = hinted;
    hinted.push_back(from);
    if (isSpecialSwap) hinted.push_back(to);
    for (VCoordinate co : hinted) {
        Element* top = HintedIn(_eraseMap->GetCell(co));
        if (IsShownPiece(top))
            Outline(top);
        else if (justHighlightAndScale)
            Outline(_eraseMap->GetElement(co, VElementLayer::OBJECT));
    }
    // Breathe dereferences this cell, so no loop may start without it.
    if (!_eraseMap->GetCell(from)) return;
    _hint.breathCount = 0;
    Sequence cycle = After(0, [=, this] {
        Breathe(from, to);
        if (justHighlightAndScale) Pulse(others);
    });
    // The wait must outlast the 1.75 s of a breath, or the next round would begin before the
    // pieces were at rest.
    _hint.loop = cycle.Wait(2).Loops(Tween::Forever).On(_mapBoard);
}

void VPredefinedAnim::Outline(Element* e) {
    if (!e || !e->view || !e->view->ShowOutLine()) return;
    e->view->SetOutLineAlpha(0);
    _hint.outlined.push_back(e->view);
}

void VPredefinedAnim::Breathe(VCoordinate from, VCoordinate to) {
    const Vector2 way = to.ToMapPosition() - from.ToMapPosition();
    const Element* passed = HintedIn(_eraseMap->GetCell(to));
    ForEachShownFrom(VElementLayer::SPIDER_NET, *_eraseMap->GetCell(from), [&](Element& e) {
        const Ref<VEraseElementView> view = e.view;
        view->Nudge(BreathOf(e, way).Then(RootOf(e), [view] { view->Raise(0); }));
        if (!passed) return;
        // Puts the piece over the one it leans towards. Say the passed piece has order 100,
        // `above` is 30 and the own order 60: 72 is added, which makes 132. The max keeps a piece
        // that already lies higher from being lowered.
        const int above =
            VEraseDefine::elementLayerStep * (static_cast<int>(VElementLayer::COUNT) - static_cast<int>(e.layer));
        view->Raise(std::max(0, VEraseElementView::OrderOf(*passed) + above + 2 - VEraseElementView::OrderOf(e)));
        // Over the passed piece, yet under the raised one, which lies at least 2 above it.
        view->FixOutLineOrder(VEraseElementView::OrderOf(*passed) + 1);
    });

    auto glow = [this](float alpha) {
        // Ease::OutBack overshoots its end and takes the last leg below 0, hence the clamp.
        for (auto& view : _hint.outlined)
            if (view) view->SetOutLineAlpha(Clamp01(alpha));
    };
    Sequence glowing;
    float before = 0;
    for (const BreathLeg& leg : breath)
        glowing.Append(
            Tween::Value(_mapBoard, std::exchange(before, leg.glow), leg.glow, leg.seconds, glow).Ease(leg.ease));
    // From the sixth breath on, first about 11.75 s after the start, the border fades once the
    // glow ends. The breathing itself goes on.
    if (++_hint.breathCount > 5) glowing.Call(_mapBoard, [this] { FadeHintBorder(); });
    _hint.glow = glowing;
}

void VPredefinedAnim::Pulse(const Cells& cos) {
    for (VCoordinate co : cos) {
        const VEraseCell* cell = _eraseMap->GetCell(co);
        // HintedIn answers null for a missing cell, so this test also guards the dereference
        // below.
        if (!IsShownPiece(HintedIn(cell))) continue;
        ForEachShownFrom(VElementLayer::SPIDER_NET, *cell, [](Element& e) { e.view->Nudge(BreathOf(e, {})); });
    }
}

void VPredefinedAnim::HintSpecial(const Cells& cos, VCoordinate from, VCoordinate to) {
    if (isEmptyAnim) return;
    HintNormal(cos, from, to, true, false);
    if (!_hint.specialMarker) _hint.specialMarker = TakeFx("FX_hint");
    // Anchored at the lower left of the two cells, so both directions look alike: (4, 3) to (3, 3)
    // is put at (3, 3) and turned by -90.
    _hint.specialMarker->position = VCoordinate{std::min(from.x, to.x), std::min(from.y, to.y)}.ToMapPosition();
    _hint.specialMarker->rotation.z = from.y == to.y ? -90 : 0;
}

void VPredefinedAnim::HintDoubleTap(VCoordinate doubleTap) {
    const Element* e = isEmptyAnim ? nullptr : _eraseMap->GetElement(doubleTap, VElementLayer::OBJECT);
    if (!e || !e->view || !e->view->root()) return;
    Sequence wobble;
    for (float scale : {1.15f, 0.85f, 1.05f, 0.95f, 1.f})
        wobble.Append(Tween::Scale(RootOf(*e), scale, 0.1f).Ease(Ease::OutSine));
    e->view->Nudge(wobble);
    ShowFx("FX_tishi_1", doubleTap, 1);
    constexpr float seconds = 1.7f;
    auto light = [](EffectObject fx) { fx->Get<VEraseCellFlash>()->Hint(seconds); };
    FxWithDuration({.name = "fx_cell_flash", .co = doubleTap, .duration = seconds, .onBegin = light, .scale = 1.1f});
}

// A breath that has begun goes on to its end.
void VPredefinedAnim::HideHint() {
    if (_hint.border) _hint.border->startColor = _hint.border->endColor = {};
    Ref<SceneObject> border = _hint.border ? std::exchange(_hint.border, nullptr)->object : nullptr;
    GiveBack(border);
    for (auto& view : std::exchange(_hint.outlined, {}))
        if (view) view->HideOutLine();
    // HintNormal refuses to start until this loop has ended. The booster marker is left alone, as
    // it has a hide method of its own.
    _hint.loop.Kill();
    _hint.glow.Kill();
    GiveBack(_hint.specialMarker);
}

void VPredefinedAnim::SpecialUseHint(VCoordinate co) {
    if (isEmptyAnim) return;
    if (!_hint.boosterMarker) _hint.boosterMarker = TakeFx("FX_tishi_2");
    _hint.boosterMarker->position = co.ToMapPosition();
}

void VPredefinedAnim::HideSpecialBoosterUseHint() { GiveBack(_hint.boosterMarker); }

// ---- a line around some cells ----
// The outline as a list of corners; corner (x, y) is the lower left one of cell (x, y).
static List<Vector3> WalkAround(const List<VCoordinate>& cells) {
    // An edge is on the outline if exactly one of the two cells beside it is listed. For cell (2,
    // 2) alone, the edge from corner (2, 2) to (3, 2) has that cell above and (2, 1) below, so it
    // counts.
    auto isBorder = [&](VCoordinate corner, VDirection dir) {
        const VCoordinate next = corner + dir, cell{std::min(corner.x, next.x), std::min(corner.y, next.y)};
        const VDirection across = corner.y == next.y ? VDirection::BOTTOM : VDirection::LEFT;
        return cells.Contains(cell) != cells.Contains(cell + across);
    };
    auto pointOf = [](VCoordinate corner) { return corner.ToMapPosition() - VCoordinate::zero.ToMapPosition(); };
    constexpr int mostSteps = 30;  // no hint has a longer outline
    VCoordinate corner = cells.front();
    VDirection heading = VDirection::NONE;
    List<Vector3> points{pointOf(corner)};
    // The first step is let through because the walk starts on the corner where it ends. A closed
    // outline repeats its first point: one cell gives four steps and five points.
    for (int step = 0; step < mostSteps && (step == 0 || corner != cells.front()); ++step) {
        auto dir = std::ranges::find_if(VEraseDefine::ALL_DIRS, [&](VDirection way) {
            // The edge just walked is a border too; without ruling it out the walk could swing
            // between two corners.
            return way != VEraseDefine::OppDir(heading) && isBorder(corner, way);
        });
        if (dir == VEraseDefine::ALL_DIRS.end()) break;
        heading = *dir;
        corner = corner + heading;
        points.push_back(pointOf(corner));
    }
    return points;
}

void VPredefinedAnim::ShowHintLineRender(const Cells& cos) {
    if (cos.empty() || (_hint.border && _hint.border->object->ActiveItself())) return;
    if (!_hint.border) _hint.border = TakeFx("HintBorder")->GetOrAdd<LineRenderer>();
    _hint.border->object->position = {};
    _hint.border->object->SetActive(true);
    _hint.border->startColor = _hint.border->endColor = {};
    _hint.border->points = GeneRoundedBorder(WalkAround(cos));
}

void VPredefinedAnim::FadeHintBorder() {
    const Ref<LineRenderer> border = _hint.border;
    if (!border || !border->object->ActiveItself()) return;
    auto fade = [border](float alpha) { border->startColor.a = border->endColor.a = alpha; };
    _hint.glow =
        Tween::Value(border, 1.f, 0.f, 0.5f, fade).Then(border, [border] { border->object->SetActive(false); });
}

List<Vector3> VPredefinedAnim::GeneRoundedBorder(const List<Vector3>& border) {
    constexpr int curvePoints = 20;
    if (border.size() < 4) return border;
    const size_t corners = border.size() - 1;
    List<Vector3> rounded;
    for (size_t i = 0; i < corners; ++i) {
        // The closing point is no corner of its own, so the indices wrap: with four corners, i = 3
        // takes points 3, 0 and 1.
        const Vector3 before = border[i], at = border[(i + 1) % corners], after = border[(i + 2) % corners];
        const Vector3 in = at - before, out = after - at;
        // Compares the cosine of the turn with 0.1: a straight run has 1 and keeps its point, a
        // right angle has 0 and is rounded.
        if (in.x * out.x + in.y * out.y >= 0.1f * in.Length() * out.Length()) {
            rounded.push_back(at);
            continue;
        }
        // `part` stops at 0.95, and the straight line to the next curve follows. The outline of
        // one cell becomes 4 x 20 points and the closing one, 81.
        for (int k = 0; k < curvePoints; ++k) {
            const float part = static_cast<float>(k) / curvePoints;
            rounded.push_back(GameUtils::CalculateCubicBezierPoint(part, at - in * 0.2f, at, at + out * 0.2f));
        }
    }
    rounded.push_back(Vector3(rounded.front()));
    return rounded;
}
}  // namespace VMatch3
