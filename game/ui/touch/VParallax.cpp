/*
 * Moves all layers by one common movement, each times its own moveSpeed and the overall speed. It
 * comes from the finger's signals, from CenterTo, or from the glide after a swipe, and goes
 * through Move, which stops at the hard limits of the reference layer. Once finger and glide are
 * done, Frame uses Clamp to draw the layers back into the normal range.
 */
#include "game/ui/touch/VParallax.h"

#include "engine/core/VectorMath.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "game/runtime/VConverter.h"

TYPE_NAME(VParallax, "VParallax");

void VParallax::Wake() {
    float density = VConverter::ScreenDpi > 0 ? VConverter::ScreenDpi : dpi;
    // With dpi 129 and a screen of 258 the factor is 0.25, so 100 pixels of finger count as 25. An
    // unknown density gives 1.
    factor = (dpi / density) * (dpi / density);  // squared: on a denser screen layers follow less
    for (const ParallaxLayer& layer : layers)
        if (layer.tran == range.reff) range.moveSpeed = layer.moveSpeed;
    _view = View();
}

void VParallax::Disabled() {
    // The end of a touch is not heard while this is disabled; a drag left on would hold up Frame
    // until another touch ended.
    drag = false;
    beginMouse = endMouse = {};
}

// ---- the finger ----
void VParallax::RegisterTouch() {
    // Registers once: a second set of listeners would move the layers twice for each touch.
    if (!touch || _listeners) return;
    _listeners = Listeners{
        Listen(touch->OnSingleTouchBegan, [this](Vector2 at) { OnSingleTouchBegan(at); }),
        Listen(touch->OnSingleTouchMoved, [this](Vector2 at, float dx, float dy) { OnSingleTouchMoved(at, dx, dy); }),
        Listen(touch->OnSingleTouchEnd, [this](Vector2 at) { OnSingleTouchEnd(at); })};
}

void VParallax::UnregisterTouch() {
    if (!touch || !_listeners) return;
    touch->OnSingleTouchBegan -= _listeners->began;
    touch->OnSingleTouchMoved -= _listeners->moved;
    touch->OnSingleTouchEnd -= _listeners->end;
    _listeners.reset();
}

void VParallax::OnSingleTouchBegan(Vector2 position) {
    if (!IsEnabled()) return;
    beginMouse = position;
    beginTime = Clock::time;
}

void VParallax::OnSingleTouchMoved(Vector2, float dx, float) {
    if (!IsEnabled()) return;
    drag = true;
    Move({factor * dx, 0});
}

void VParallax::OnSingleTouchEnd(Vector2 position) {
    if (!IsEnabled()) return;
    drag = false;
    endMouse = position;
    // The wait that Clamp measures starts here too.
    endTime = _leftAloneSince = Clock::time;
    _glide = CalculateMove(beginMouse, endMouse);
}

Vector2 VParallax::CalculateMove(Vector2 begin, Vector2 end) const {
    auto seconds = static_cast<float>(endTime - beginTime);
    // A touch that began and ended at the same time has no velocity, and the division below needs
    // more than zero.
    if (seconds <= 0) return {};
    for (const ParallaxLayer& layer : layers) {
        if (!layer.tran || layer.moveSpeed == 0) continue;
        Ref<SceneObject> reference = layer.tran->ChildCount() > 0 ? layer.tran->Child(0) : layer.tran;
        Vector3 way = GetWorldPos(reference, end.x, end.y) - GetWorldPos(reference, begin.x, begin.y);
        return {way.x / seconds, 0};
    }
    return {};
}

// ---- places ----
Box VParallax::View() const { return cam ? cam->View() : Screen::world; }

Vector3 VParallax::GetWorldPos(const Ref<SceneObject>& reference, float screenX, float screenY) const {
    if (!reference) return {};
    // The place on the screen becomes a share of the view; only z comes from the reference.
    Vector2 at = View().At({screenX / Screen::width, screenY / Screen::height});
    return {at.x, at.y, reference->WorldPosition().z};
}

Ptr<ParallaxLayer> VParallax::GetLayerByTransform(const Ref<SceneObject>& o) {
    // Goes from the object upwards, so the nearest layer above it wins.
    for (Ref<SceneObject> above = o; above; above = above->Parent())
        for (ParallaxLayer& layer : layers)
            if (layer.tran == above) return &layer;
    return nullptr;
}

// ---- moves ----
bool VParallax::Limit(float& movement, float minX, float maxX) const {
    float x = range.reff->position.x, pace = range.moveSpeed * speed;
    if (pace == 0) return false;
    float to = x + movement * pace;
    if (to > minX && to < maxX) return false;
    // Shortens the movement so that the reference layer lands on the limit: from x 90 at pace 2, a
    // movement of 10 would reach 110, and with maxX 100 it becomes 5.
    movement = (std::max(minX, std::min(maxX, to)) - x) / pace;
    return true;
}

void VParallax::Move(Vector3 movement) {
    // Cut before any layer moves, so that all of them stop together; meeting a limit also ends the
    // glide.
    if (Limit(movement.x, range.minX, range.maxX)) _glide = {};
    for (const ParallaxLayer& layer : layers) {
        if (!layer.tran) continue;
        layer.tran->position += movement * (layer.moveSpeed * speed);
        for (const Ref<VParallaxTrigger>& trigger : layer.triggers)
            trigger->Bounds().Overlaps(_view) ? trigger->Play() : trigger->Stop();
    }
}

void VParallax::Clamp(float x) {
    if (range.moveSpeed == 0) return;
    // The share of the way grows with the seconds left alone: half of what remains after 0.5 s,
    // all of it from 1 s on.
    float way = (x - range.reff->position.x) * Clamp01(static_cast<float>(Clock::time - _leftAloneSince));
    for (const ParallaxLayer& layer : layers)
        if (layer.tran) layer.tran->position.x += way * layer.moveSpeed / range.moveSpeed;
}

void VParallax::CenterTo(const Ref<SceneObject>& target) {
    Ptr<ParallaxLayer> layer = GetLayerByTransform(target);
    float pace = layer ? layer->moveSpeed * speed : 0;
    // Also ends the call for an empty target, before it is used below.
    if (pace == 0) return;
    Vector3 way = GetWorldPos(target, Screen::width / 2, Screen::height / 2) - target->WorldPosition();
    // Divided by the pace that Move multiplies by again: a way of 20 at pace 0.5 needs a movement
    // of 40.
    float movement = object->World().Inverse().Turn(way).x / pace;
    Limit(movement, range.normalMinX, range.normalMaxX);
    Move({movement, 0});
}

void VParallax::Glide() {
    constexpr double longestSwipe = 0.3;
    bool glides = momentum && speed != 0 && endTime - beginTime < longestSwipe && std::fabs(_glide.x) > damping / 2;
    if (!glides) {
        _glide = {};
        return;
    }
    // Move multiplies by speed, so dividing here leaves the glide independent of it; hence the
    // test for 0 above.
    Move(_glide * (Clock::delta / speed));
    // With damping 80, a velocity of 200 falls to 120 and then to 40, where the glide ends.
    _glide.x = MoveTowards(_glide.x, 0, damping);
    // Keeps the wait at zero, so that the way back starts gently after the glide.
    _leftAloneSince = Clock::time;
}

void VParallax::Frame() {
    if (drag) return;
    Glide();
    if (_glide != Vector2()) return;
    if (range.reff->position.x >= range.normalMaxX) Clamp(range.normalMaxX);
    if (range.reff->position.x <= range.normalMinX) Clamp(range.normalMinX);
}
