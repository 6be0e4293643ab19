// Shows the time that is left, in its largest unit.
#pragma once
#include "game/runtime/VBehaviourBase.h"
#include "game/runtime/VTimerManager.h"

class VCountdownLabel : public VelSDK::VBehaviourBase {
public:
    // Asks the counter for the seconds, at once and then every tick of real time, also while it is hidden.
    // endCallback comes twice when no time was left from the start: at once, and with the first tick.
    void Init(Function<int()> counter, Callback<> endCallback = {}, float tick = 0.5f);
    bool UpdateCountdown();  // true: the time is up

    NODE(Text, CountdownLabel);

private:
    Function<int()> _counter;
    Callback<> _stopper;
    VelSDK::LoopedCallback _loopedCallback;
};
