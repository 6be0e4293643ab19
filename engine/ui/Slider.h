#pragma once
#include "engine/ui/Pointer.h"

// A value that the player pulls to the right or the left.
class Slider : public Component, public PressHandler, public DragHandler {
public:
    PROP(float, value) = 0;  // set it with Set
    PROP(float, minValue) = 0;
    PROP(float, maxValue) = 1;
    PROP(bool, interactable) = true;
    Signal<float> onValueChanged;
    void Set(float v);
    float Part() const { return maxValue > minValue ? Clamp01((value - minValue) / (maxValue - minValue)) : 0; }

private:
    void OnPointerDown(const Pointer& p) override { OnDrag(p); }
    void OnDrag(const Pointer& p) override;
};
