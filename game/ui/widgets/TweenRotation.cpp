/*
 * Turns an object bit by bit and acts when its angles come near an end. Start works out how far
 * one pass turns each axis, Advance cuts a frame into small steps, and Turn takes each of them.
 * The object itself is turned once, after the last step.
 */
#include "game/ui/widgets/TweenRotation.h"

TYPE_NAME(TweenRotation, "TweenRotation");

using UITween::CoordinateType, UITween::ExeType;

// Rounding down also brings negative angles into the range: -90 becomes 270, and 360 becomes 0.
static Vector3 withinOneTurn(const Vector3& angles) {
    auto within = [](float angle) { return angle - 360 * std::floor(angle / 360); };
    return {within(angles.x), within(angles.y), within(angles.z)};
}

void TweenRotation::Start() {
    _angles = withinOneTurn(RotationFrom);
    Vector3 way = RotationTo - RotationFrom;
    _onePass = {std::fabs(way.x), std::fabs(way.y), std::fabs(way.z)};
}

// A long frame is several steps: one that jumped over its end would go round and round.
void TweenRotation::Advance(float passes) {
    // For a turn of 80 degrees and half a pass, 40 / 2 + 1 gives 21 steps of about 1.9 degrees,
    // each shorter than minDistance.
    int steps = ToInt(_onePass.Length() * passes / minDistance) + 1;
    for (int i = 0; i < steps && !_isOver; ++i) Turn(_onePass * (passes / static_cast<float>(steps)));
    if (Tweener.AnimCoordType == CoordinateType::World)
        object->SetWorldRotation(_angles);
    else
        object->rotation = _angles;
}

void TweenRotation::Turn(const Vector3& by) {
    _angles = withinOneTurn(_isReturning ? _angles - by : _angles + by);
    if (!Reached(RotationTo)) {
        // Ends the way back of PinpPong; on the way out this changes nothing.
        if (Reached(RotationFrom)) _isReturning = false;
        return;
    }
    switch (Tweener.AnimType) {
        case ExeType::Once: _isOver = true; break;
        case ExeType::Loop: _angles = withinOneTurn(RotationFrom); break;
        case ExeType::PinpPong: _isReturning = true; break;
    }
}
