// Plays one animation of a skeleton, for code and for clips.
#pragma once
#include "engine/motion/Skeleton.h"

class VSkeletonPlayer : public Component {
public:
    // Calls back when it is complete; at once when it cannot be played.
    void OnPlay(const std::string& name, Callback<> callback = {});
    CALLED(OnPlaySkeletonAnimation, name) { OnPlay(name); }

    NODE(Skeleton, SkeletonAnimation);
};
