/*
 * Tests all graphics under the finger, so something lying over the object does not hide it; a
 * touch that hits no graphic counts as elsewhere.
 */
#include "game/ui/touch/TouchedElsewhere.h"

#include "engine/host/Input.h"
#include "engine/ui/Canvas.h"

bool TouchedElsewhere(const Ref<SceneObject>& object) {
    if (Input::touches.Count() != 1 || Input::touches[0].phase != TouchPhase::Began) return false;
    auto isOnIt = [&](const Ref<Graphic>& hit) { return hit->object == object || hit->object->IsBelow(object); };
    return std::ranges::none_of(Canvas::AllAt(Input::touches[0].position), isOnIt);
}
