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
    float knob = area.h, x = (object->World().Inverse() * Vector3(p.at)).x - area.x - knob / 2;
    if (interactable && area.w > knob) Set(Lerp(minValue, maxValue, x / (area.w - knob)));
}
