// Explains the win streak that runs: its levels, what each gives, and where the player stands.
#pragma once
#include "game/activities/streak/ConstantWinStep.h"
#include "game/activities/streak/VMainConstantWinBaseDialog.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainConstantWinDialog : public VMainConstantWinBaseDialog {
protected:
    void Start() override;
    virtual void ShowLevels();

    NODES(ConstantWinStep, steps);

private:
    std::string ActivityTag() const override;
    void SetTitleAndDesc();

    NODE(Text, title, desc);
    NODE(VCountdownLabel, txtTime);
    OPTIONAL_NODE(SceneObject, ready);  // before the first win
};
