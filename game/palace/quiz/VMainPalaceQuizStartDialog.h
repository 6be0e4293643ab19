// Invites to the palace's quiz.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainPalaceQuizStartDialog : public VGameDialogBase {
public:
    CLICK(OnClickStart);

private:
    void Start() override;
    NODE(VCountdownLabel, CountdownLabel);
};
