// Keeps the curve beside it on four points of its own: who moves those moves the curve. No screen has one yet.
#pragma once
#include "engine/motion/CurveRenderer.h"

class VCUIBezierCurveModifier : public Component {
public:
    Vector3 bezierPoint1, bezierPoint2, bezierPoint3, bezierPoint4;  // at first those of the curve

private:
    void Start() override;
    void Frame() override;
    Ref<CurveRenderer> _curve;
};
