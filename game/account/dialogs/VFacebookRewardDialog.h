// The gems for the first binding: granted once, when the player closes it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VFacebookRewardDialog : public VGameDialogBase {
public:
    void Init();
    CLICK(OnOK) { OnClose(); }
    void OnClose() override;

private:
    NODE(Text, rewardLabel);
    int _gems = 0;
    bool _closed = false;
};
