// Tells that levels pay more for a while.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainBattlePassDoublePointsDialog : public VGameDialogBase {
public:
    void Init(bool needPlayLevel) { _needPlayLevel = needPlayLevel; }
    CLICK(OnPlay);

private:
    void Start() override;

    NODE(VCountdownLabel, countdownLabel);
    NODE(Text, desc);
    NODE(Image, crown);
    bool _needPlayLevel = false;  // its button leads to the next level
};
