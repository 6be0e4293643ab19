#include "game/activities/wheels/VPrizeWheelReward.h"

#include "game/activities/wheels/WheelAngles.h"

TYPE_NAME(VPrizeWheelReward, "VPrizeWheelReward");

void VPrizeWheelReward::ApplyLayout(float Angle, float SliceSize, float offset, float pointerAngle) {
    const float begins = -Angle - pointerAngle, middle = -SliceSize / 2;
    object->rotation = {0, 0, begins};
    object->position = WheelAngles::Outwards(begins + middle, offset);
    if (_Separator) {
        _Separator->rotation = object->rotation;
        _Separator->position = object->position;
    }
    if (_Background) _Background->fill = SliceSize / 360;
    _Content->position = WheelAngles::Outwards(middle, Vector2(_Content->position).Length());
    _Content->rotation = {0, 0, _RotateContent ? pointerAngle + middle : Angle + pointerAngle};
}

void VPrizeWheelReward::SpinningUpdate() {
    if (!_RotateContent) _Content->SetWorldRotation({});
}
