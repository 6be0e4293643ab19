// Tells a guest what binding his save would bring him.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VFacebookGuideDialog : public VGameDialogBase {
    CLICK(OnGo) { CloseDialog(); }
    void Start() override;
    NODE(Text, txtFbCoinReward);
};
