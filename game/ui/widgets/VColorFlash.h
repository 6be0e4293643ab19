// Swings the colour of the graphic beside it between two, there and back once in each interval. No screen has one yet.
#pragma once
#include "engine/ui/Graphic.h"

class VColorFlash : public Component {
public:
    PROP(Color, color1);
    PROP(Color, color2) = { 1, 1, 1, 0 };
    PROP(float, interval) = 1;

private:
    void LateFrame() override;
};
