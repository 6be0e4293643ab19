#include "game/ui/scroll/ScrollRectEx2.h"

#include "engine/core/VectorMath.h"

TYPE_NAME(ScrollRectEx2, "ScrollRectEx2");

constexpr float arrived = 0.001f;

// ---- fingers and time ----
void ScrollRectEx2::OnBeginDrag(const Pointer& p) {
    if (Draggable) ScrollRect::OnBeginDrag(p);
}

void ScrollRectEx2::OnDrag(const Pointer& p) {
    if (!Draggable || !dragging) return;
    if (!ElasticShrinkModeEnabled) return ScrollRect::OnDrag(p);
    UpdateBounds2(ElasticShrinkModeForceClamped);
    Vector2 to = contentStartPosition + LocalPoint(p) - pointerStart;
    SetContentAnchoredPosition(to + CalculateOffset(to - content->object->position));
}

void ScrollRectEx2::OnScroll(const Pointer& p, float wheel) {
    StopScrollTo();
    ScrollRect::OnScroll(p, wheel);
}

void ScrollRectEx2::LateFrame() {
    if (!content) return;
    if (movementType != MovementType::Elastic || !ElasticShrinkModeEnabled) return ScrollRect::LateFrame();
    EnsureLayoutHasRebuilt();
    UpdateBounds2(true);
    Coast();
    UpdateBounds2(false);
    UpdateScrollbarVisibility();
    ReportChange();
}

// ---- moves that code makes ----
void ScrollRectEx2::ClampedElasticShrinK() {
    if (!ElasticShrinkModeEnabled) return;
    UpdateBounds2(ElasticShrinkModeForceClamped);
    Vector2 back = CalculateOffset({});
    if (back == Vector2()) return;
    content->object->position += back;
    UpdateBounds2(ElasticShrinkModeForceClamped);
}

void ScrollRectEx2::JumpTo(Vector2 normalized) {
    SetNormalizedPosition(normalized);
    ClampedElasticShrinK();
}

void ScrollRectEx2::JumpTo(float normalized, int axis) {
    SetNormalizedPosition(normalized, axis);
    ClampedElasticShrinK();
}

void ScrollRectEx2::PlaceContent(Vector2 from, int axis, float by) {
    OnAxis(from, axis) += by;
    Vector3& position = content->object->position;
    position = {from.x, from.y, position.z};
    ClampedElasticShrinK();
}

// In the world, however the object itself is scaled or turned.
static Vector3 centerOf(const Ref<Rect>& rect) {
    const Ref<SceneObject>& o = rect->object;
    Vector3 center = engine::anchor(*o) + o->position + rect->Area().Center();
    return o->Parent() ? o->Parent()->World() * center : center;
}

Vector2 ScrollRectEx2::CenterOnItem(const Ref<Rect>& target) const {
    Ref<Rect> view = ViewRect();
    Vector2 way = object->World().Inverse().Turn(centerOf(view) - centerOf(target));
    Vector2 hidden = content->Size() - view->Size(), to = NormalizedPosition();
    for (int axis : {0, 1}) {
        if (std::fabs(OnAxis(hidden, axis)) > 0.01f) OnAxis(to, axis) -= OnAxis(way, axis) / OnAxis(hidden, axis);
        OnAxis(to, axis) = Clamp01(OnAxis(to, axis));
    }
    return to;
}

RoutineHandle ScrollRectEx2::ScrollToCenter(const Ref<Rect>& target, float speed, Callback<> callback) {
    StopScrollTo();
    Vector2 to = CenterOnItem(target);
    if (speed > 0 && object->Active()) return _scrollTo = StartRoutine(Centering(to, speed, callback));
    JumpTo(to);
    callback();
    return {};
}

RoutineHandle ScrollRectEx2::ScrollToCenter(const Ref<Rect>& target, int axis, float speed, Callback<> callback) {
    StopScrollTo();
    float to = OnAxis(CenterOnItem(target), axis);
    if (speed > 0 && object->Active()) return _scrollTo = StartRoutine(Centering(to, axis, speed, callback));
    JumpTo(to, axis);
    callback();
    return {};
}

// It has passed its goal when that lies on its other side, as seen from the corner: a way straight towards the corner
// or away from it takes one step.
Routine ScrollRectEx2::Centering(Vector2 to, float speed, Callback<> callback) {
    Vector2 now = NormalizedPosition();
    const float angle = SignedAngle(to, now);
    const float side = std::fabs(angle) > 0.01f ? angle : 0;  // less is an error of rounding
    do {
        now = MoveTowards(now, to, speed * Clock::delta);
        now = Vector2{Clamp01(now.x), Clamp01(now.y)};
        JumpTo(now);
        co_await NextFrame();
    } while (SignedAngle(to, now) * side > 0 && (to - now).Length() > arrived);
    JumpTo(to);
    callback();
}

Routine ScrollRectEx2::Centering(float to, int axis, float speed, Callback<> callback) {
    float now = Clamp01(NormalizedPosition(axis));
    do {
        now = MoveTowards(now, to, speed * Clock::delta);
        JumpTo(now, axis);
        co_await NextFrame();
    } while (std::fabs(to - now) > arrived);
    JumpTo(to, axis);
    callback();
}

void ScrollRectEx2::ScrollIntoViewPort(const Ref<Rect>& target, int axis, float speed, Callback<> callback) {
    StopScrollTo();
    UpdateBounds();
    Box bounds = ToView(*target->object).Around(target->Area());
    Vector2 ways =
        IsKeepLeftInParentContent(target, axis) ? viewBounds.Min() - bounds.Min() : viewBounds.Max() - bounds.Max();
    float way = OnAxis(ways, axis), pace = OnAxis(bounds.Size(), axis) * speed;
    if (pace > 0 && object->Active()) {
        StartRoutine(Sliding(axis, way, pace, callback));
        return;
    }
    PlaceContent(content->object->position, axis, way);
    callback();
}

Routine ScrollRectEx2::Sliding(int axis, float way, float pace, Callback<> callback) {
    const Vector2 from = content->object->position;
    float covered = 0;
    do {
        covered = MoveTowards(covered, way, pace * Clock::delta);
        PlaceContent(from, axis, covered);
        co_await NextFrame();
    } while (covered != way);
    PlaceContent(from, axis, way);
    callback();
}

// ---- where things lie ----
static bool canBeClipped(const Ref<Rect>& target, int axis) {
    return target && target->object->Active() && (axis == 0 || axis == 1);
}

bool ScrollRectEx2::IsMaskClippedPart(const Ref<Rect>& target, int axis) const {
    if (!canBeClipped(target, axis)) return false;
    Box view = ViewRect()->WorldArea(), area = target->WorldArea();
    return OnAxis(area.Min(), axis) < OnAxis(view.Min(), axis) || OnAxis(view.Max(), axis) < OnAxis(area.Max(), axis);
}

bool ScrollRectEx2::IsMaskClippedAll(const Ref<Rect>& target, int axis) const {
    if (!canBeClipped(target, axis)) return false;
    Box view = ViewRect()->WorldArea(), area = target->WorldArea();
    return OnAxis(area.Max(), axis) <= OnAxis(view.Min(), axis) || OnAxis(view.Max(), axis) <= OnAxis(area.Min(), axis);
}

bool ScrollRectEx2::IsKeepLeftInParentContent(const Ref<Rect>& target, int axis) const {
    if (!target || !target->object->Active()) return false;
    return OnAxis(target->object->position, axis) < OnAxis(contentBounds.Size(), axis) / 2;
}

void ScrollRectEx2::PrintScrollNormalPosition() const {
    Log::Info("normalized position: {0}, {1}", NormalizedPosition(0), NormalizedPosition(1));
}
