// Lets buttons and clips start an object's default clip. No screen has one yet.
#pragma once
#include "engine/motion/Animation.h"

class AnimManualPlay : public Component {
public:
    OPTIONAL_NODE(Animation, _animation);  // without one: that of its own object
    CALLED(Play, text = {});
};
