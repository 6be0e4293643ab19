// Counts the moves of the weekly challenge. The others that fly land on it too.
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
    std::optional<int> _displayValue;  // none before the first
};
