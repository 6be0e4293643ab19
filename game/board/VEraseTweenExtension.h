// Moves and flights. A curve starts where its object stands when the curve is made, also when it plays later.
#pragma once
#include "engine/motion/Tween.h"

namespace VMatch3 {
class VEraseElement;

enum class Space { World, Self };

namespace VEraseTweenExtension {
// Tweens of this target end with `life`, though the object may live on.
engine::Target While(const Ref<Object>& life, const Ref<SceneObject>& moved);

// DOLocalMove and DOMove keep the depth of what they move.
Tween DOLocalMove(engine::Target moved, Vector2 endValue, float duration);
Tween DOMove(engine::Target moved, Vector2 endValue, float duration);

Tween DoBezier(engine::Target moved, Vector3 controlPos, Vector3 endPos, float duration, Space relativeTo);
Tween DoBezier(engine::Target moved, Vector3 controlPos1, Vector3 controlPos2, Vector3 endPos, float duration,
               Space relativeTo);

// Moves in board space towards the element's view, wherever that goes, and no further once the element is gone.
Tween DoElementChase(engine::Target moved, const VEraseElement& target, float duration);
}  // namespace VEraseTweenExtension
}  // namespace VMatch3
