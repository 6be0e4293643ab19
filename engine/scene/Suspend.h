// Deactivates an object for a while, as what another screen covers. What waits in its routines goes on when it is
// active again, and what is started meanwhile begins then.
#pragma once
#include "engine/scene/SceneObject.h"

void Suspend(const Ref<SceneObject>& object);
