/*
 * Places the handle by its anchors along the track and turns a finger's place into a value. A pull
 * does not move the handle here: the value goes out through onPulled, and the handle follows when
 * Show is called.
 */
#include "engine/ui/Scrollbar.h"

#include "engine/core/VectorMath.h"
#include "engine/scene/Template.h"

TYPE_NAME(Scrollbar, "Scrollbar");

int Scrollbar::axis() const {
    const Box track = Rect::AreaOf(object.get());
    return track.h > track.w ? 1 : 0;
}

float Scrollbar::handlePart() const {
    constexpr float shortest = 48;
    const float length = OnAxis(Rect::AreaOf(object.get()).Size(), axis());
    return Clamp01(std::max(size_, shortest / std::max(1.f, length)));
}

void Scrollbar::Show(float value, float size) {
    value_ = Clamp01(value);
    size_ = Clamp01(size);
    Vector2 from{0, 0}, to{1, 1};
    // A handle of 0.2 has 0.8 of the track to travel, so a value of 0.5 puts it from 0.4 to 0.6.
    OnAxis(from, axis()) = value_ * (1 - handlePart());
    OnAxis(to, axis()) = OnAxis(from, axis()) + handlePart();
    handle->SetAnchors(from, to);
}

float Scrollbar::along(const Pointer& p) const {
    const Box track = Rect::AreaOf(object.get());
    const Vector2 inside = Vector2(object->World().Inverse() * Vector3(p.at)) - track.Min();
    return OnAxis(inside, axis()) / std::max(1.f, OnAxis(track.Size(), axis()));
}

// Beside the handle, the finger takes it by its middle.
void Scrollbar::OnPointerDown(const Pointer& p) {
    grip_ = along(p) - value_ * (1 - handlePart());
    if (grip_ < 0 || grip_ > handlePart()) grip_ = handlePart() / 2;
    OnDrag(p);
}

void Scrollbar::OnDrag(const Pointer& p) {
    // A handle that fills the track has nowhere to go, and the division would be by 0.
    if (handlePart() < 1) onPulled(Clamp01((along(p) - grip_) / (1 - handlePart())));
}
