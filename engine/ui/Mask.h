#pragma once
#include "engine/view/Surroundings.h"

// Shows and touches of what lies below it only what is inside its rectangle.
class Mask : public Surrounding {
public:
    Vector2 fadeFromMin, fadeToMax;  // so far from its left and lower, and its right and upper edges all fades

private:
    void Change(Surroundings& s) const override;
};
