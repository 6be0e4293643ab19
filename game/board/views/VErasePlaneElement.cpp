#include "game/board/views/VErasePlaneElement.h"

#include "engine/core/VectorMath.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/runtime/GameUtils/Geometry.h"

namespace VMatch3 {
TYPE_NAME(VErasePlaneElement, "VErasePlaneElement");

std::vector<Vector3> VErasePlaneElement::SteeredPath(Vector2 from, float heading, Vector2 to, bool clockwise) {
    constexpr float stride = 15, facing = 0.94f;
    constexpr int leastSteps = 47, mostSteps = 180;
    std::vector<Vector3> points{from};
    float turn = 2;
    for (int step = 0;; ++step) {
        const Vector2 ahead = GameUtils::RotationVecZ(heading * std::numbers::pi_v<float> / 180);
        const Vector2 at = points.emplace_back(Vector2(points.back()) + ahead * stride);
        const Vector2 toTarget = MoveTowards(Vector2{}, to - at, 1);
        const bool facesTarget = ahead.x * toTarget.x + ahead.y * toTarget.y > facing;
        if (step >= mostSteps || (step >= leastSteps && facesTarget)) break;
        turn = std::min(turn + 0.05f, 5.f);
        heading += clockwise ? -turn : turn;
    }
    points.push_back(to);
    return points;
}

void VErasePlaneElement::Enabled() {
    _flight = Own<Object>::Make();
    main->scale = {1, 1, 1};
    Lift(0);
}

engine::Target VErasePlaneElement::InFlight() const { return VEraseTweenExtension::While(_flight.get(), object); }

void VErasePlaneElement::SetHeading(float degrees) { main->rotation.z = shadow->rotation.z = degrees; }

Tween VErasePlaneElement::TurnTo(float degrees, float duration) {
    return Tween::Value(InFlight(), [this] { return main->rotation.z; }, [this](float now) { SetHeading(now); },
                        degrees, duration);
}

Tween VErasePlaneElement::Follow(const std::vector<Vector3>& points, float duration) {
    auto fly = [this, path = Path(Path::Line, points)](float part) {
        const Vector2 step = path.At(part) - object->position;
        object->position = path.At(part);
        if (step.Length() > 0.01f) SetHeading(SignedAngle({1, 0}, step));
    };
    return Tween::Value(InFlight(), 0.f, 1.f, duration, fly).Ease(Ease::InSine);
}

void VErasePlaneElement::Lift(float part) {
    shadow->position = main->position - Vector3{0, 256 * part};
    shadow->scale = {1 - 0.2f * part, 1 - 0.2f * part, 1};
}

void VErasePlaneElement::SetShadow(float duration) {
    auto lift = [this](float part) { Lift(part); };
    Sequence()
        .Append(Tween::Value(InFlight(), 0.f, 1.f, 0.5f, lift))
        .Wait(std::max(0.f, duration - 1))
        .Append(Tween::Value(InFlight(), 1.f, 0.f, 0.5f, lift));
}

void VErasePlaneElement::PlayLaunch() { object->GetOrAdd<Animation>()->Play("fx_square_erase_fashe"); }
}  // namespace VMatch3
