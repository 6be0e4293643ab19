// Tells beside a level's dialog that the level pays more, and how long yet.
#pragma once
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VBattlePassDoublePointNode : public VComponentBase {
public:
    CLICK(OnDetail);

private:
    void Start() override;

    NODE(VCountdownLabel, countdownLabel);
};
