// Sells energy for the palace's levels.
#pragma once
#include "engine/ui/Text.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceGetEnergyDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Palace_Get_Energy_Dialog";
    void Init();
    CLICK(OnClickBuy);

private:
    NODE(Text, EnergyNum, GemNum);
};
