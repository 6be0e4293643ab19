/*
 * Adds up the parts of a pass and places the object at that share of the line.
 */
#include "game/ui/widgets/TweenPostion.h"

TYPE_NAME(TweenPostion, "TweenPostion");

using UITween::CoordinateType, UITween::ExeType;

void TweenPostion::Advance(float passes) {
    // PinpPong turns round only at the ends: at 1 it starts back, at 0 it sets out again.
    if (Tweener.AnimType == ExeType::PinpPong && (_covered == 0 || _covered == 1)) _isReturning = _covered == 1;
    // The end was shown in the frame before; this one jumps to the start.
    if (Tweener.AnimType == ExeType::Loop && _covered == 1)
        _covered = 0;
    else
        _covered = Clamp01(_covered + (_isReturning ? -passes : passes));
    if (Tweener.AnimType == ExeType::Once && _covered == 1) _isOver = true;

    Vector3 at = _covered == 1 ? PostionTo : Lerp(PostionFrom, PostionTo, _covered);
    if (Tweener.AnimCoordType == CoordinateType::World)
        object->SetWorldPosition(at);
    else
        object->position = {at.x, at.y, object->position.z};
}
