// The pieces of a series' picture, for series of `animCount` tiers. With the last they give way to the whole.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainAchievementPicAnimNode : public VComponentBase {
public:
    static constexpr double WholePictureSeconds = 1.3;

    int animCount() const { return animList.Count(); }
    void InitAnimState(int kind, int shownCount);
    void PlayAnimForIndex(int index, Action callback);
    void PlayAnimAll(Action callback);

private:
    NODES(Image, animList);
    NODE(SceneObject, unlockAll);
    PROP(float, animDelay) = 1.02f;
};
