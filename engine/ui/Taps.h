#pragma once
#include "engine/scene/SceneObject.h"

// For what answers all controls alike, as the sound of a click does.
struct Taps {
    static inline Signal<Ref<Component>> heard;  // a finger came down and up on this one, which hears it next
};
