#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

// A value that the player pulls to the right or the left.
class Slider : public Component, public PressHandler, public DragHandler {
public:
    PROP(float, value) = 0;  // set it with Set
    PROP(float, minValue) = 0;
    PROP(float, maxValue) = 1;
    PROP(bool, interactable) = true;
    OPTIONAL_NODE(Image, filled);      // up to the knob
    OPTIONAL_NODE(SceneObject, knob);  // as large as the slider is high
    Signal<float> onValueChanged;
    void Set(float v);
    float Part() const { return maxValue > minValue ? Clamp01((value - minValue) / (maxValue - minValue)) : 0; }

private:
    void LateFrame() override;
    void OnPointerDown(const Pointer& p) override { OnDrag(p); }
    void OnDrag(const Pointer& p) override;
};
