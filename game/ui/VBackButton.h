// Marks the button that the back key presses.
#pragma once
#include "engine/scene/SceneObject.h"

class VBackButton : public Component {
public:
    PROP(bool, onlyWhenVisible) = false;
    bool IsValid() const { return !onlyWhenVisible || object->Active(); }
};
