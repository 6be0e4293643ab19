// Invites to the weekly challenge, once a week.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VWeeklyChallengeDetailDialog : public VGameDialogBase {
public:
    CLICK(OnGo);

private:
    void Start() override;
    void Refresh();
    NODE(Text, title, timeLabel);
};
