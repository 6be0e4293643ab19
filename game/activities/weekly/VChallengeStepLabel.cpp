#include "game/activities/weekly/VChallengeStepLabel.h"

#include "engine/motion/Tween.h"

FLY_TARGET(VChallengeStepLabel);

void VChallengeStepLabel::Start() {
    label = object->Get<Text>();
    if (!label) return;
    Listen<ChallengeProps::StepLeft>([this](auto& e) { ShowSteps(e.step); });
    if (_initValue) SetInitValue(*_initValue);
}

void VChallengeStepLabel::SetInitValue(int value) {
    _initValue = _displayValue = value;
    if (!label) return;
    Tween::KillOn(label);
    label->text = std::to_string(value);
}

void VChallengeStepLabel::ShowSteps(int step) {
    const int from = _displayValue.value_or(step);
    _displayValue = step;
    Tween::KillOn(label);
    Tween::Value(label, from, step, 0.2f, [label = label](int shown) { label->text = std::to_string(shown); });
}
