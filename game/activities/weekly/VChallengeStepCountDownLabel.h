// Counts down until moves of the weekly challenge come back, and is empty otherwise. It stands in the place of their
// counter, so moves that fly land here too.
#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

class VChallengeStepCountDownLabel : public VUserResourceTarget {
    void Enabled() override;
    void ShowCountdown();
    Ref<Text> label;
};
