// The pet in a room. It answers a tap, and plays when the room has toys for it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPetTrigger : public VComponentBase {
public:
    void Init(std::string idleAnimation, std::string tapAnimation, std::string tapSound);
    CLICK(OnClick);

private:
    PROP(float, interval) = 3;  // seconds between taps that count
    std::string idle, tapped, sound;
    double lastTap = -std::numeric_limits<double>::infinity();
};
