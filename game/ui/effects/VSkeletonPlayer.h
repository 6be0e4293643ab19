// Plays one animation of a skeleton, for code and for clips. No screen has one yet.
#pragma once
#include "engine/motion/Skeleton.h"

class VSkeletonPlayer : public Component {
public:
    // Calls back when it is over, or at once when it cannot be played. For `mix` seconds the animation before blends
    // into it.
    void OnPlay(const std::string& name, Callback<> callback = {}, float mix = 0);
    CALLED(OnPlaySkeletonAnimation, name) { OnPlay(name, {}, 2); }  // clips change a pose gently

    NODE(Skeleton, SkeletonAnimation);
};
