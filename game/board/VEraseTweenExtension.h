// Moves and flights. A curve starts where its object stands when the curve is made, also when it plays later.
#pragma once
#include "engine/motion/Tween.h"

namespace VMatch3 {
class VEraseElement;

enum class Space { World, Self };

namespace VEraseTweenExtension {
// What moves it ends with that life, which may be shorter than its own.
engine::Target While(const Ref<Object>& life, const Ref<SceneObject>& moved);

// These two keep the depth.
Tween DOLocalMove(engine::Target moved, Vector2 endValue, float duration);
Tween DOMove(engine::Target moved, Vector2 endValue, float duration);

Tween DoBezier(engine::Target moved, Vector3 controlPos, Vector3 endPos, float duration, Space relativeTo);
Tween DoBezier(engine::Target moved, Vector3 controlPos1, Vector3 controlPos2, Vector3 endPos, float duration,
               Space relativeTo);

// Towards the element's view, wherever that goes, and no further once the element is gone. It moves in board space.
Tween DoElementChase(engine::Target moved, const VEraseElement& target, float duration);
}  // namespace VEraseTweenExtension
}  // namespace VMatch3
