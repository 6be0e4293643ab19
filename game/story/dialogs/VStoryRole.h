#pragma once
#include "engine/motion/Skeleton.h"
#include "game/runtime/VComponentBase.h"

// Moves the figure who speaks on a page of a story.
class VStoryRole : public VComponentBase {
public:
    Ref<Skeleton> Animation;

    void UseRoleSkin(const std::string& name) { SetAnimation(name, true); }
    void SetAnimation(const std::string& name, bool loop) { Animation->Play(name, loop); }
    // Both call back whenever an animation is complete.
    void ExecuteAfterOpenAnimation(Callback<> callback) { Animation->completed += std::move(callback); }
    void ExecuteAfterCloseAnimation(Callback<> callback) { Animation->completed += std::move(callback); }
};
