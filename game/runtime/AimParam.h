#pragma once
#include "engine/scene/SceneObject.h"

// How a scene aims its camera. Nothing reads it yet.
class AimParam : public Component {
public:
    PROP(float, viewDistance) = 3;
    PROP(float, viewTime) = 1;
    PROP(float, objDistance) = 0.8f;
    PROP(float, objTime) = 0.5f;
};
