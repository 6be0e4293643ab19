// How all below its object is shown, and whether it can be touched.
#pragma once
#include "engine/view/Surroundings.h"

class CanvasGroup : public Surrounding {
public:
    PROP(float, alpha) = 1;
    PROP(bool, interactable) = true;    // buttons, toggles, sliders, fields
    PROP(bool, blocksRaycasts) = true;  // otherwise touches go through to what lies behind

private:
    void Change(Surroundings& s) const override;
};
