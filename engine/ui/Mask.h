#pragma once
#include "engine/view/Surroundings.h"

// Shows and touches of what lies below it only what is inside its rectangle.
class Mask : public Surrounding {
public:
    // What it shows fades out towards its edges, within strips of these widths: those of the first lie at the left and
    // lower edges, those of the second at the right and upper edges.
    Vector2 fadeFromMin, fadeToMax;

private:
    void Change(Surroundings& s) const override;
};
