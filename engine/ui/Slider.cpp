/*
 * Turns a finger's place into a value within the limits, and puts knob and fill where the value
 * stands in each frame.
 */
#include "engine/ui/Slider.h"

#include "engine/scene/Template.h"

TYPE_NAME(Slider, "Slider");

void Slider::Set(float v) {
    v = std::clamp(v, minValue, std::max(minValue, maxValue));
    if (v == value) return;
    value = v;
    onValueChanged(v);
}

void Slider::OnDrag(const Pointer& p) {
    Box area = Rect::AreaOf(object.get());
    // The knob's middle stays half a height from both ends: 300 by 40 leaves a way of 260.
    float way = area.w - area.h;
    float x = (object->World().Inverse() * Vector3(p.at)).x - area.x - area.h / 2;
    if (interactable && way > 0) Set(Lerp(minValue, maxValue, x / way));
}

void Slider::LateFrame() {
    Box area = Rect::AreaOf(object.get());
    float fromMiddle = (Part() - 0.5f) * (area.w - area.h);
    if (knob) knob->position.x = fromMiddle;
    if (filled && area.w > 0) filled->fill = 0.5f + fromMiddle / area.w;
}
