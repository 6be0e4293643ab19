// One sector of a VPrizeWheel: it stands at its place on the wheel, with its picture in the sector's middle.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPrizeWheelReward : public VComponentBase {
public:
    // Angle: where the sector begins, clockwise from the pointer.
    void ApplyLayout(float Angle, float SliceSize, float offset, float pointerAngle);
    void SpinningUpdate();  // keeps the picture upright, if it wants to be

    void SetSeparator(Ref<SceneObject> separator) { _Separator = separator; }  // at the sector's beginning
    const Ref<SceneObject>& Separator() const { return _Separator; }
    void SetBackground(Ref<Image> background) { _Background = background; }

private:
    NODE(SceneObject, _Content);
    PROP(bool, _RotateContent) = true;
    Ref<SceneObject> _Separator;
    Ref<Image> _Background;
};
