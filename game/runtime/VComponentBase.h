// The base of the game's components.
#pragma once
#include "engine/ui/Animation.h"
#include "game/runtime/VBehaviourBase.h"

class VComponentBase : public VelSDK::VBehaviourBase {
public:
    static inline float timeScale = 1;  // of animations played with a custom time scale; follows the board's speed

protected:
    // Plays a clip of this object and calls back when it is over; at once when there is no such clip. Its seconds.
    float PlayAnimation(const std::string& name, Action callback = {}, bool customTimescale = false);
    void StopAllAnimation();
};
