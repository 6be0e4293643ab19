#pragma once
#include <array>

#include "engine/view/LineRenderer.h"

// A line along a Bezier curve.
class CurveRenderer : public LineRenderer {
public:
    using ControlPoints = std::array<Vector3, 4>;  // the start, two that pull, the end
    PROP(Vector3, start);
    PROP(Vector3, pull1);
    PROP(Vector3, pull2);
    PROP(Vector3, end);

    ControlPoints Controls() const { return {start, pull1, pull2, end}; }
    void SetControls(const ControlPoints& controls);  // and makes the line anew

private:
    void Wake() override { SetControls(Controls()); }
};
