// A switch. Within a group, one is on.
#pragma once
#include "engine/scene/SceneObject.h"

class ToggleGroup : public Component {};

class Toggle : public Component {
public:
    PROP(bool, isOn) = false;  // set it with Set
    Signal<bool> onValueChanged;
    void Set(bool on);
};
