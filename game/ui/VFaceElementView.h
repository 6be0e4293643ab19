// The counters of the home screen and its like: they make room for the first popup, and return after the last.
#pragma once
#include "game/ui/VFaceElementCompBase.h"

class VFaceElementView : public VFaceElementCompBase {
public:
    static void PlayAnimations(const Elements& elements, bool visible);
    static void PlayElementAnimationImmediately(const Elements& elements, bool visible);
    // All but these kinds; calls back after so many seconds of real time.
    void PlayAllElementAnimationExcept(bool visible, float finishDelayTime, Callback<> finishCallBack,
                                       FaceElementTypes eleTypes = {});

private:
    ON(GameEvents::PlayFaceElementAnimationWhenUIOpen, e);
    ON(GameEvents::PlayFaceElementAnimationWhenUIClose, e);
    RoutineHandle _return;
};
