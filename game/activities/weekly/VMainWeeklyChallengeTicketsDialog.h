// Tells that the weekly challenge brings tickets, and leads there while it runs.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeTicketsDialog : public VGameDialogBase {
public:
    CLICK(OnClickButton);

private:
    void Start() override;
    void ShowCountdown();
    NODE(SceneObject, nodeChallenge, nodeWaiting);
    NODE(Text, textButtonLabel, textCountdown);
};
