// The effect of a plane: its picture points to the right, and its shadow falls away while it is high up.
#pragma once
#include "engine/motion/Tween.h"

namespace VMatch3 {
class VErasePlaneElement : public Component {
public:
    NODE(SceneObject, main, shadow);

    // In the plane's parent: it flies straight ahead and turns ever more, until it faces `to`.
    static std::vector<Vector3> SteeredPath(Vector2 from, float heading, Vector2 to, bool clockwise);

    void SetHeading(float degrees);
    Tween TurnTo(float degrees, float duration);
    Tween Follow(const std::vector<Vector3>& points, float duration);  // nose first, ever faster
    void SetShadow(float duration);
    void PlayLaunch();

private:
    void Enabled() override;
    void Disabled() override { _flight = nullptr; }
    engine::Target InFlight() const;
    void Lift(float part);

    Own<Object> _flight;  // until it is put away
};
}  // namespace VMatch3
