// The camera of the interface: it sees the whole screen.
#pragma once
#include "engine/view/Camera.h"
#include "game/runtime/Singleton.h"

class VUICamera : public Singleton<VUICamera> {
public:
    Ref<Camera> UICamera() const { return object->GetOrAdd<Camera>(); }
};
