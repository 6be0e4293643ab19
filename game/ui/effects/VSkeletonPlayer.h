// Plays one animation of a skeleton, for code and for clips.
#pragma once
#include "engine/motion/Skeleton.h"

class VSkeletonPlayer : public Component {
public:
    // Calls back when it is over, or at once when it cannot be played. The last one goes over into it in `mix` seconds.
    void OnPlay(const std::string& name, Callback<> callback = {}, float mix = 0);
    CALLED(OnPlaySkeletonAnimation, name) { OnPlay(name, {}, 2); }

    NODE(Skeleton, SkeletonAnimation);
};
