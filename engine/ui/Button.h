// A node that can be pressed.
#pragma once
#include "engine/ui/Pointer.h"
#include "engine/view/Surroundings.h"

class Button : public Surrounding, public PressHandler {
public:
    PROP(bool, interactable) = true;
    PROP(std::string, handler);      // the CLICK method that it calls, on the nearest object at or above it that has it
    PROP(float, disabledAlpha) = 1;  // of all that it shows while it is not interactable
    PROP(bool, greys) = false;       // all that it shows is grey while it is not interactable
    Signal<> onClick;
    bool Press();  // false when it cannot be pressed now, or nobody has its handler
    bool Click();  // calls its listeners and its handler, also while it cannot be pressed

protected:
    void OnPointerDown(const Pointer&) override { held_ = interactable; }

private:
    void OnPointerUp(const Pointer&) override { held_ = false; }
    void OnPointerClick(const Pointer&) override { Press(); }
    void Change(Surroundings& s) const override;
    bool held_ = false;
};

// Presses the button of this handler, as a player would: it must be there, shown and interactable. For tests and bots.
bool Press(const Ref<SceneObject>& below, std::string_view handler);
