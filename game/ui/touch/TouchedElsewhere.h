// For what hides as soon as the player touches anything else.
#pragma once
#include "engine/scene/SceneObject.h"

// One finger has just come down, and not on this object or what is below it.
bool TouchedElsewhere(const Ref<SceneObject>& object);
