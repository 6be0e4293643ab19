#pragma once
#include "engine/view/Surroundings.h"

// Of what lies below it, only what is inside its rectangle can be seen and touched.
class Mask : public Surrounding {
public:
    // What it shows fades out towards its edges, within strips of these widths: those of the first lie at the left and
    // lower edges, those of the second at the right and upper edges.
    Vector2 fadeFromMin, fadeToMax;

private:
    void Change(Surroundings& s) const override;
};
