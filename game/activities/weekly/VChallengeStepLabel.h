// Shows how many moves of the weekly challenge are left. Moves that fly land on it.
#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

class VChallengeStepLabel : public VUserResourceTarget {
public:
    void SetInitValue(int value);  // shown until they change

private:
    void Start() override;
    void ShowSteps(int step);

    Ref<Text> label;
    std::optional<int> _initValue;
    std::optional<int> _displayValue;  // none before the first count
};
