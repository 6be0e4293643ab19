#pragma once
#include "engine/motion/Skeleton.h"
#include "game/runtime/VComponentBase.h"

// Moves the figure who speaks on a page of a story: the first skeleton of its template.
class VStoryRole : public VComponentBase {
public:
    const Ref<Skeleton>& Figure() const { return _figure; }

    void UseRoleSkin(const std::string& name) { SetAnimation(name, true); }  // it changes no skin
    void SetAnimation(const std::string& name, bool loop) { _figure->Play(name, loop); }

    // ---- nobody calls these yet; both call back whenever an animation is complete ----
    void ExecuteAfterOpenAnimation(Callback<> callback) { _figure->completed += std::move(callback); }
    void ExecuteAfterCloseAnimation(Callback<> callback) { _figure->completed += std::move(callback); }

private:
    void Wake() override { _figure = object->GetBelow<Skeleton>(true).front(); }

    Ref<Skeleton> _figure;
};
