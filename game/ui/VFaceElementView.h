// The counters of the home screen and its like: they make room for the first popup, and return after the last.
#pragma once
#include "game/ui/VFaceElementCompBase.h"

class VFaceElementView : public VFaceElementCompBase {
public:
    static void PlayShowAnimations(const Elements& elements) { PlayAnimations(elements, true); }
    static void PlayHideAnimations(const Elements& elements) { PlayAnimations(elements, false); }
    static void PlayElementAnimationImmediately(const Elements& elements, bool visible);
    void PlayAllElementAnimationImmediately(bool visible) { PlayElementAnimationImmediately(Currencys(), visible); }
    // finishDelayTime: seconds of real time until the callback.
    void PlayAllElementAnimation(bool visible, float finishDelayTime, Callback<> finishCallBack) {
        PlayAllElementAnimationExcept(visible, finishDelayTime, std::move(finishCallBack), FaceElementTypes::None);
    }
    void PlayAllElementAnimationExcept(bool visible, float finishDelayTime, Callback<> finishCallBack,
                                       FaceElementTypes eleTypes);

private:
    ON(GameEvents::PlayFaceElementAnimationWhenUIOpen, e);
    ON(GameEvents::PlayFaceElementAnimationWhenUIClose, e);
    static void PlayAnimations(const Elements& elements, bool visible);
    void EndReturn();

    Elements _returning;  // until the layer above has hidden its own
    RoutineHandle _return;
};
