// Begins the week of the challenge anew, once, for gems.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VWeeklyChallengeRestartDialog : public VGameDialogBase {
public:
    CLICK(OnRestart);

private:
    void Start() override;
    NODE(Text, priceLabel, initStepLabel);
};
