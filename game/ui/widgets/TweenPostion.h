#pragma once
#include "game/ui/widgets/UITween.h"

// Moves its object along a line. Loop and PinpPong go on for ever. No screen has one yet.
class TweenPostion : public UITween::Motor {
public:
    PROP(Vector3, PostionFrom);
    PROP(Vector3, PostionTo);

private:
    void Advance(float passes) override;
    float _covered = 0;  // of the line, from 0 to 1
};
