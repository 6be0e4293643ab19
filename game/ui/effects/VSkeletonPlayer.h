// Plays one animation of a skeleton, for code and for clips.
#pragma once
#include "engine/motion/Skeleton.h"

class VSkeletonPlayer : public Component {
public:
    // Calls back when it is complete; at once when it cannot be played. So many seconds long it goes over from the last
    // one.
    void OnPlay(const std::string& name, Callback<> callback = {}, float mix = 0);
    CALLED(OnPlaySkeletonAnimation, name) { OnPlay(name, {}, 2); }

    NODE(Skeleton, SkeletonAnimation);
};
