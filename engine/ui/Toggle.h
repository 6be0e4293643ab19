// A switch. Within a group, one is on.
#pragma once
#include "engine/ui/Pointer.h"

class ToggleGroup : public Component {};

class Toggle : public Component, public PressHandler {
public:
    PROP(bool, isOn) = false;  // set it with Set
    PROP(bool, interactable) = true;
    Signal<bool> onValueChanged;
    void Set(bool on);

private:
    void OnPointerClick(const Pointer&) override {
        if (interactable) Set(!isOn);
    }
};
