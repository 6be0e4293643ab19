// Begins a week of the challenge: its moves are the player's from here on.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeStartDialog : public VGameDialogBase {
public:
    CLICK(OnStart) { OnClose(); }
    void OnClose() override;

private:
    void Start() override;
    NODE(Text, title, desc, initMoveLabel);
};
