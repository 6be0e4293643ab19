/*
 * Takes over the curve's four control points at the start and from then on holds the curve to its
 * own.
 */
#include "game/ui/widgets/VCUIBezierCurveModifier.h"

TYPE_NAME(VCUIBezierCurveModifier, "VCUIBezierCurveModifier");

void VCUIBezierCurveModifier::Start() {
    _curve = object->GetOrAdd<CurveRenderer>();
    bezierPoint1 = _curve->start;
    bezierPoint2 = _curve->pull1;
    bezierPoint3 = _curve->pull2;
    bezierPoint4 = _curve->end;
}

void VCUIBezierCurveModifier::Frame() {
    const CurveRenderer::ControlPoints wanted{bezierPoint1, bezierPoint2, bezierPoint3, bezierPoint4};
    // Sets the points only when they differ, which also undoes a change made on the curve
    // directly.
    if (_curve->Controls() != wanted) _curve->SetControls(wanted);
}
