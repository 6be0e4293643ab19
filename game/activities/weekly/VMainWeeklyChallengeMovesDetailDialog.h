// Tells where the moves of the weekly challenge come from.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeMovesDetailDialog : public VGameDialogBase {
public:
    void Init();

private:
    void Start() override { Init(); }
    NODE(Text, labelStart, labelWait);
};
