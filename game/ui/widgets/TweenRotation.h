#pragma once
#include "game/ui/widgets/UITween.h"

// Turns its object. On the way there the angles only grow: from 90 it gets to 0 by way of 360. No screen has one yet.
class TweenRotation : public UITween::Motor {
public:
    PROP(Vector3, RotationFrom);
    PROP(Vector3, RotationTo);

private:
    static constexpr float minDistance = 2;  // degrees: so near an end it is there

    void Start() override;
    void Advance(float passes) override;
    void Turn(const Vector3& by);
    bool Reached(const Vector3& end) const { return (_angles - end).Length() < minDistance; }

    Vector3 _angles;   // each from 0 to below 360
    Vector3 _onePass;  // by how much it turns them
};
