// Apart from Surroundings.h, which nearly every file sees.
#pragma once
#include "engine/view/Surroundings.h"

namespace engine {
List<Seen> seenBelow(const SceneObject& o);  // the object too, as it is without what it inherits; what is behind first
}
