// Tells where the moves of the weekly challenge come from.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeMovesDetailDialog : public VGameDialogBase {
    void Start() override;

    NODE(Text, labelStart, labelWait);
};
