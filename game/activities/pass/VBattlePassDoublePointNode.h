// Tells beside a level's dialog that the level pays more, and how long yet.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VBattlePassDoublePointNode : public VMatch3::IEraseStepComponent {
public:
    void PlayAppearAnimation() override { PlayAnimation("Beat_Level_BattlePass_appear"); }
    // The clip's name is misspelt in the content too.
    void PlayDisappearAnimation() override { PlayAnimation("Beat_Level_BattlePass_dsiappear"); }
    CLICK(OnDetail);

private:
    void Start() override;

    NODE(VCountdownLabel, countdownLabel);
};
