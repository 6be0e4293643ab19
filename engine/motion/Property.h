// What clips and tweens change on a scene object: plain numbers, wherever they are kept.
#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/scene/SceneObject.h"

namespace engine {
NAMED_ENUM(Property, position, rotation, scale, color, alpha, fill, active)

struct Numbers {
    float* first = nullptr;  // none when the object has nothing of the kind
    int count = 0;
    RefBase owner;
};
// `given` is the component that somebody named, if any: a CanvasGroup has an alpha of its own.
Numbers numbersOf(SceneObject& o, Property p, Object* given = nullptr);
}  // namespace engine
