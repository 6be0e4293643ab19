// A counter that flying rewards land on. NOT THERE YET: only where they would.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUserResourceTarget : public VComponentBase {
public:
    Ref<SceneObject> flyTarget;  // itself when empty
};
