// Celebrates the end of the weekly challenge's map, in front of it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainWeeklyChallengeCelebrateDialog : public VComponentBase {
public:
    void PlayAppear();
    void PlayDisAppear();
};
