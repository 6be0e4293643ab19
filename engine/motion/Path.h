// A way through points.
#pragma once
#include <vector>

#include "engine/core/Vector.h"

class Path {
public:
    enum Kind : char { Line, CatmullRom, Bezier };  // Bezier: the start, one or two points that pull, the end

    Path(Kind kind, const std::vector<Vector3>& points);
    Vector3 At(float part) const;  // Line and CatmullRom: at an even speed. Beyond the ends it goes on straight.

private:
    Kind kind_;
    std::vector<Vector3> points_;
    std::vector<float> way_;  // from the start to each point
};
