// A button that does something as soon as a finger comes down on it. No screen has one yet.
#pragma once
#include "engine/ui/Button.h"

class VNonDrawingPressedButton : public Button {
public:
    Callback<> pressedCallback;  // without one it plays the clip "button_press", if its object plays clips

private:
    void OnPointerDown(const Pointer& pointer) override;
    void Disabled() override { object->scale = {1, 1, 1}; }  // the clip may have been cut short
};
