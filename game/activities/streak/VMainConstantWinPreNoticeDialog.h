// Announces the next win streak: what it will give, and when it begins. Nobody opens it yet.
#pragma once
#include "game/activities/streak/ConstantWinStep.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainConstantWinPreNoticeDialog : public VGameDialogBase {
    void Start() override;

    NODES(ConstantWinStep, steps);
    NODE(VCountdownLabel, time);
};
