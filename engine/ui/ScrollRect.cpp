/*
 * Moves content behind a view and brings it back when it no longer covers that view. Fingers, the
 * wheel and the bars set the content's position; LateFrame then measures, coasts, updates the bars
 * and the fading, and reports a change last. viewBounds and contentBounds are one measurement that
 * the methods share, so UpdateBounds has to run before they are read, and CalculateOffset relies
 * on that. During a drag Coast learns the velocity from the positions, and it glides on with it
 * once the finger is gone.
 */
#include "engine/ui/ScrollRect.h"

#include "engine/core/VectorMath.h"
#include "engine/data/Codec.h"
#include "engine/scene/Template.h"
#include "engine/ui/Mask.h"
#include "engine/ui/layout/LayoutGroup.h"

TYPE_NAME(ScrollRect, "ScrollRect");

template <> const engine::Codec& engine::codec<MovementType>() { return byName<MovementType>(); }

void ScrollRect::Wake() {
    // The listener copies the axis, since the loop variable is gone by the time a bar is pulled.
    for (int axis : {0, 1})
        if (Ref<Scrollbar> bar = axis == 0 ? horizontalScrollbar : verticalScrollbar)
            Listen(bar->onPulled, [this, axis](float value) { SetNormalizedPosition(value, axis); });
}

Vector2 ScrollRect::PreferredSize(float width) const { return {width > 0 ? width : 900, 480}; }

// ---- where it stands ----
// Not by way of the world where that can be helped: a dialog that grows from nothing would blur it.
Matrix ScrollRect::ToView(const SceneObject& o) const {
    const SceneObject& view = *ViewRect()->object;
    Matrix place;
    // Climbs from the object and puts each parent's placement in front of what is gathered so far.
    // When the view is not among the ancestors, the chain ends in the world, and the view's
    // inverse leads back from there.
    for (const SceneObject* step = &o; step; step = step->Parent().get()) {
        if (step == &view) return place;
        place = Matrix::Of(engine::anchor(*step) + step->position, step->rotation, step->scale) * place;
    }
    return view.World().Inverse() * place;
}

void ScrollRect::UpdateBounds(Vector2 margin) const {
    viewBounds = ViewRect()->Area();
    contentBounds = {};
    if (!content) return;
    Box all = ToView(*content->object).Around(content->Area());
    contentBounds = Box::Between(all.Min() + margin, all.Max() - margin);
    // Content that is smaller than the view stays where its pivot wants it.
    Vector2 excess = viewBounds.Size() - contentBounds.Size();
    // Content 300 high in a view of 400 has an excess of 100. With a pivot of 1 its box grows
    // downwards by 100, so it counts as covering the view while its top stays in place.
    if (excess.x > 0) {
        contentBounds.x -= excess.x * content->pivot.x;
        contentBounds.w = viewBounds.w;
    }
    if (excess.y > 0) {
        contentBounds.y -= excess.y * content->pivot.y;
        contentBounds.h = viewBounds.h;
    }
}

Vector2 ScrollRect::OffsetToCover(const Box& view, const Box& moved) const {
    if (movementType == MovementType::Unrestricted) return {};
    // A negative toMin or a positive toMax is a gap between the view's edge and the content. For a
    // view from 0 to 100 and content from 20 to 300, toMin.x is -20: the content goes back 20 to
    // the left.
    Vector2 toMin = view.Min() - moved.Min(), toMax = view.Max() - moved.Max(), back;
    if (horizontal) back.x = toMin.x < 0 ? toMin.x : std::max(toMax.x, 0.f);  // the left end first
    if (vertical) back.y = toMax.y > 0 ? toMax.y : std::min(toMin.y, 0.f);    // the top first
    return back;
}

Vector2 ScrollRect::CalculateOffset(Vector2 delta) const {
    return OffsetToCover(viewBounds, contentBounds.Moved(delta));
}

float ScrollRect::NormalizedPosition(int axis) const {
    UpdateBounds();
    // Content 1000 high in a view of 400 hides 600. With 150 of that below the view, the result is
    // 150 / 600 = 0.25. Pulled beyond an end, it leaves the range from 0 to 1.
    float hidden = OnAxis(contentBounds.Size(), axis) - OnAxis(viewBounds.Size(), axis);
    float before = OnAxis(viewBounds.Min(), axis) - OnAxis(contentBounds.Min(), axis);
    if (hidden > 0.01f) return before / hidden;
    return before > (axis == 1 ? -0.01f : 0.01f) ? 1 : 0;  // what fits stands at its beginning: at the top, on the left
}

void ScrollRect::SetNormalizedPosition(float value, int axis) {
    // The layout comes first, because the content's size decides how much is hidden.
    EnsureLayoutHasRebuilt();
    UpdateBounds();
    float hidden = OnAxis(contentBounds.Size(), axis) - OnAxis(viewBounds.Size(), axis);
    Vector2 to = content->object->position;
    // Adds the way from where the content's lower end is to where it belongs, value * hidden
    // before the view's.
    OnAxis(to, axis) += OnAxis(viewBounds.Min(), axis) - value * hidden - OnAxis(contentBounds.Min(), axis);
    if (std::fabs(OnAxis(to, axis) - OnAxis(Vector2(content->object->position), axis)) < 0.01f) return;
    content->object->position = Vector3(to.x, to.y, content->object->position.z);
    // What is left of a glide would carry the content away from the place just set.
    OnAxis(velocity, axis) = 0;
    UpdateBounds();
}

void ScrollRect::SetContentAnchoredPosition(Vector2 p) {
    Vector3& now = content->object->position;
    // An axis that does not scroll keeps its position, so callers can pass both.
    if (horizontal) now.x = p.x;
    if (vertical) now.y = p.y;
    UpdateBounds();
}

void ScrollRect::EnsureLayoutHasRebuilt() {
    if (!content) return;
    if (auto layout = content->object->Get<LayoutGroup>()) layout->Rebuild();
}

// ---- fingers ----
Vector2 ScrollRect::LocalPoint(const Pointer& p) const { return ViewRect()->object->World().Inverse() * Vector3(p.at); }

void ScrollRect::OnBeginDrag(const Pointer& p) {
    if (!content || !draggable) return;
    UpdateBounds();
    // OnDrag counts from these two starts rather than from frame to frame, so small errors do not
    // add up.
    pointerStart = LocalPoint(p);
    contentStartPosition = content->object->position;
    dragging = true;
}

void ScrollRect::OnDrag(const Pointer& p) {
    if (!dragging) return;
    UpdateBounds();
    Vector2 now = content->object->position, to = contentStartPosition + LocalPoint(p) - pointerStart;
    // Adding the way back stops the content at its end. Elastic then gives part of the pull back.
    Vector2 offset = CalculateOffset(to - now);
    to += offset;
    if (movementType == MovementType::Elastic) {  // beyond its end it follows more and more slowly
        // In a view of 500, a pull of 100 beyond the end shows as about 50 and one of 500 as about
        // 177. It never gets as far as the view's own size.
        auto stretch = [](float over, float view) {
            float far = std::fabs(over);
            return over == 0 ? 0 : std::copysign((1 - 1 / (far * 0.55f / view + 1)) * view, over);
        };
        to = to - Vector2{stretch(offset.x, viewBounds.w), stretch(offset.y, viewBounds.h)};
    }
    SetContentAnchoredPosition(to);
}

void ScrollRect::OnEndDrag(const Pointer&) { dragging = false; }

void ScrollRect::Disabled() {
    dragging = false;
    StopMovement();
}

void ScrollRect::OnScroll(const Pointer&, float wheel) {
    if (!content || !draggable) return;
    UpdateBounds();
    Vector2 delta = vertical ? Vector2{0, -wheel * scrollSensitivity} : Vector2{wheel * scrollSensitivity, 0};
    Vector2 to = Vector2(content->object->position) + delta;
    // Elastic content may go beyond its end here; Coast brings it back, and more slowly because of
    // the scrolling flag.
    if (movementType == MovementType::Clamped) to += CalculateOffset(delta);
    SetContentAnchoredPosition(to);
    scrolling = true;
}

// ---- time ----
// Glides towards `to` as if on a damped spring.
static float spring(float from, float to, float& velocity, float seconds, float dt) {
    // With seconds = 0.1 and dt = 0.02, omega is 20 and x is 0.4: from rest, 100 away becomes
    // about 94. The velocity is handed on from frame to frame.
    float omega = 2 / std::max(0.0001f, seconds), x = omega * dt;
    float fade = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // nearly exp(-x)
    float change = from - to, push = (velocity + omega * change) * dt;
    velocity = (velocity - omega * push) * fade;
    return to + (change + push) * fade;
}

void ScrollRect::LateFrame() {
    if (!content) return;
    UpdateBounds();
    Coast();
    UpdateScrollbarVisibility();
    FadeWhereMoreFollows();
    ReportChange();  // whoever hears of it may close this
}

// A pinned row stands at the edge of the view: where the content faded out, it would shine through that row.
static bool hasPinnedRow(const SceneObject& view, const SceneObject& content) {
    auto isShown = [](const Ref<SceneObject>& row) { return row->ActiveItself(); };
    // The other children of the view are its edges. An edge counts once one of its own children is
    // active.
    return std::ranges::any_of(view.Children(), [&](const Ref<SceneObject>& edge) {
        return edge.get() != &content && std::ranges::any_of(edge->Children(), isShown);
    });
}

void ScrollRect::FadeWhereMoreFollows() {
    Ref<Mask> mask = ViewRect()->object->Get<Mask>();
    if (!mask) return;
    const float reach = hasPinnedRow(*mask->object, *content->object) ? 0 : 40;
    // The fade is as deep as what is hidden, up to the reach: 15 hidden gives 15, 300 gives 40,
    // and a gap gives 0.
    auto fade = [reach](Vector2 hidden) {
        return Vector2{std::clamp(hidden.x, 0.f, reach), std::clamp(hidden.y, 0.f, reach)};
    };
    mask->fadeFromMin = fade(viewBounds.Min() - contentBounds.Min());
    mask->fadeToMax = fade(contentBounds.Max() - viewBounds.Max());
}

void ScrollRect::Coast() {
    float dt = Clock::realDelta;
    Vector2 offset = CalculateOffset({}), now = content->object->position, to = now;
    if (dt > 0 && !dragging && (offset != Vector2() || velocity != Vector2())) {
        for (int axis : {0, 1}) {
            float &v = OnAxis(velocity, axis), &p = OnAxis(to, axis);
            if (movementType == MovementType::Elastic && OnAxis(offset, axis) != 0) {
                p = spring(p, p + OnAxis(offset, axis), v, scrolling ? 3 * elasticity : elasticity, dt);
            } else {
                // Raising the rate to dt makes the glide independent of the frame rate: at 0.135,
                // a velocity of 1000 is 135 after a second.
                v = inertia ? v * std::pow(decelerationRate, dt) : 0;
                p += v * dt;
            }
            // The decay alone would never arrive at 0, and the content would creep on.
            if (std::fabs(v) < 1) v = 0;
        }
        Vector2 back = movementType == MovementType::Clamped ? CalculateOffset(to - now) : Vector2();
        if (back.x != 0) velocity.x = 0;
        if (back.y != 0) velocity.y = 0;
        to += back;
        SetContentAnchoredPosition(to);
    }
    // Takes over a part of the finger's speed, a fifth at dt = 0.02, so that one jerky frame does
    // not decide the throw. prevPosition is still the last frame's, as ReportChange runs later.
    if (dt > 0 && dragging && inertia)
        velocity = velocity + ((now - prevPosition) * (1 / dt) - velocity) * Clamp01(dt * 10);
    scrolling = false;
}

void ScrollRect::ReportChange() {
    Vector2 position = content->object->position;
    if (position == prevPosition && viewBounds == prevViewBounds && contentBounds == prevContentBounds) return;
    // Stored before anyone hears of it, so that a move made by a listener is noticed in the next
    // frame.
    prevPosition = position;
    prevViewBounds = viewBounds;
    prevContentBounds = contentBounds;
    UpdateScrollbars(CalculateOffset({}));
    onValueChanged(NormalizedPosition());
}

// ---- bars ----
void ScrollRect::UpdateScrollbars(Vector2 offset) {
    for (int axis : {0, 1}) {
        Ref<Scrollbar> bar = axis == 0 ? horizontalScrollbar : verticalScrollbar;
        if (!bar) continue;
        float whole = OnAxis(contentBounds.Size(), axis);
        // Pulled 50 beyond its end, content of 1000 in a view of 400 gets a handle of 350 / 1000 =
        // 0.35 instead of 0.4.
        float inView = OnAxis(viewBounds.Size(), axis) - std::fabs(OnAxis(offset, axis));
        bar->Show(NormalizedPosition(axis), whole > 0 ? inView / whole : 1);
    }
}

void ScrollRect::UpdateScrollbarVisibility() {
    // The half unit keeps rounding from showing a bar for content that just fits.
    if (horizontalScrollbar) horizontalScrollbar->object->SetActive(contentBounds.w > viewBounds.w + 0.5f);
    if (verticalScrollbar) verticalScrollbar->object->SetActive(contentBounds.h > viewBounds.h + 0.5f);
}
