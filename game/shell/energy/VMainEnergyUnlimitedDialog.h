// Tells how long play stays free.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainEnergyUnlimitedDialog : public VGameDialogBase {
public:
    CLICK(OnGo);

private:
    void Frame() override;
    NODE(Text, unlimitedEnergyRemainingTime);
};
