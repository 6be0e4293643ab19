#pragma once
#include "engine/motion/Animation.h"

namespace common::tools {
// Calls back whenever one of the clips that it was added for has come to its end. Nobody uses it yet.
class AnimationEventListener : public Component {
public:
    // Without a name it is the animation's own clip. None, and an error in the log, when there is no such clip.
    static Ref<AnimationEventListener> AddListener(const Ref<Animation>& animation, Callback<> completeAction,
                                                   const std::string& animationName = {});
    std::string AnimationName;
    CALLED(Act, text) { _completeAction(); }

private:
    Callback<> _completeAction;
};
}  // namespace common::tools
