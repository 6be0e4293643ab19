// Sells all of the extra levels' energy, and goes on with the next level.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainExtraLevelEnergyDialog : public VGameDialogBase {
public:
    CLICK(OnClickBuy);

private:
    void Start() override;
    NODE(Text, desc, gemText);
};
