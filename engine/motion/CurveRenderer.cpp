/*
 * Draws a Bezier curve as a line: SetControls keeps the four control points and samples the curve
 * into the inherited points, 33 of them for 32 pieces.
 */
#include "engine/motion/CurveRenderer.h"

#include "engine/motion/Path.h"
#include "engine/scene/Template.h"

TYPE_NAME(CurveRenderer, "CurveRenderer");

void CurveRenderer::SetControls(const ControlPoints& controls) {
    start = controls[0];
    pull1 = controls[1];
    pull2 = controls[2];
    end = controls[3];
    constexpr int pieces = 32;
    Path path(Path::Bezier, {controls.begin(), controls.end()});
    points.clear();
    for (int i = 0; i <= pieces; ++i) points.push_back(path.At(static_cast<float>(i) / pieces));
}
