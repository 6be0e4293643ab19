// Explains the first-win event.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainFirstWinDialog : public VGameDialogBase {
private:
    void Start() override;
    NODE(VCountdownLabel, TxtCountDown);
    NODE(Text, TxtDesc);
};
