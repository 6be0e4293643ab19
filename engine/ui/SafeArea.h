#pragma once
#include "engine/scene/SceneObject.h"

// Keeps its object inside what no notch covers.
class SafeArea : public Component {
    void LateFrame() override;
};
