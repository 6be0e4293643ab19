#pragma once
#include "engine/ui/Gestures.h"
#include "game/runtime/VComponentBase.h"

// Tells of two fingers that pinch or turn; they may do both at once. No screen has one yet.
class VGestureRecognizer : public VComponentBase {
public:
    PROP(std::string, gestureServiceTemplate) = "GestureService";
    Signal<float, float, float> OnScaleGesture;  // by how much since the last time, and around which x and y
    Signal<const RotateGesture&, const List<Touch>&> OnRotateGesture;

private:
    void Wake() override;
    void Start() override;
    void Enabled() override { SwitchService(true); }
    void Disabled() override { SwitchService(false); }
    static void SwitchService(bool on);  // for all recognizers, not only for this one

    static inline Ref<GestureService> _service;  // one for all
    Shared<ScaleGesture> scaleGesture;
    Shared<RotateGesture> rotateGesture;
};
