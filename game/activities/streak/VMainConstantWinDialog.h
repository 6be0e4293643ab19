// Explains the win streak that runs: its levels, what each gives, and where the player stands.
#pragma once
#include "game/activities/streak/ConstantWinStep.h"
#include "game/activities/streak/VMainConstantWinBaseDialog.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainConstantWinDialog : public VMainConstantWinBaseDialog {
    void Start() override;
    void ShowLevels();

    NODE(Text, desc);
    NODES(ConstantWinStep, steps);
    NODE(VCountdownLabel, txtTime);
};
