#include "game/ui/widgets/TweenRotation.h"

TYPE_NAME(TweenRotation, "TweenRotation");

using UITween::CoordinateType, UITween::ExeType;

static Vector3 withinOneTurn(const Vector3& angles) {
    auto within = [](float angle) { return angle - 360 * std::floor(angle / 360); };
    return {within(angles.x), within(angles.y), within(angles.z)};
}

void TweenRotation::Start() {
    this_transRotation = withinOneTurn(RotationFrom);
    Vector3 way = RotationTo - RotationFrom;
    disVec = {std::fabs(way.x), std::fabs(way.y), std::fabs(way.z)};
}

// A long frame is several steps: one that jumped over its end would go round and round.
void TweenRotation::Advance(float passes) {
    int steps = ToInt(disVec.Length() * passes / minDistance) + 1;
    for (int i = 0; i < steps && is_runAnim; ++i) Turn(disVec * (passes / static_cast<float>(steps)));
    if (Tweener.AnimCoordType == CoordinateType::World)
        object->SetWorldRotation(this_transRotation);
    else
        object->rotation = this_transRotation;
}

void TweenRotation::Turn(const Vector3& by) {
    this_transRotation = withinOneTurn(PingPong_end ? this_transRotation - by : this_transRotation + by);
    if (!Reached(RotationTo)) {
        if (Reached(RotationFrom)) PingPong_end = false;
        return;
    }
    switch (Tweener.AnimType) {
        case ExeType::Once: is_runAnim = false; break;
        case ExeType::Loop: this_transRotation = withinOneTurn(RotationFrom); break;
        case ExeType::PinpPong: PingPong_end = true; break;
    }
}
