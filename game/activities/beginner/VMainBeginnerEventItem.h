// An event on the road of a new player's first days.
#pragma once
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/runtime/VComponentBase.h"

class VMainBeginnerEventItem : public VComponentBase {
public:
    void Init(VBeginnerEventHelper::Entry event);
    CLICK(OnClick);

private:
    void ShowCountdown(VActivityState state);

    NODE(SceneObject, goNotYetCome, goRunning, goExpired);
    NODE(Text, txtTitle, txtCountdown);
    NODE(Image, imgIcon);
    VBeginnerEventHelper::Entry _beginnerEntry;
};
