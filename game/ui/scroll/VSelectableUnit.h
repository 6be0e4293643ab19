#pragma once
#include "engine/ui/Pointer.h"

// Hears a click, without the looks of a button.
class VSelectableUnit : public Component, public PressHandler {
public:
    PROP(std::string, onClick);  // a CLICK method of the nearest component, from here upwards, that has it
    Callback<> clickCallback;    // comes after the method

private:
    void OnPointerClick(const Pointer&) override;
};
