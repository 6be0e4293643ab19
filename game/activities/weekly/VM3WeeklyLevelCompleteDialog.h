// Shows what a won level of the weekly challenge has paid.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/ui/VGameDialogBase.h"

class VM3WeeklyLevelCompleteDialog : public VGameDialogBase {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<> callback);
    CLICK(OnContinue);

private:
    void ShowFestivalCurrency();

    NODE(Text, ticket, festivalLabel);
    NODE(SceneObject, ticketImg, festivalImg, festivalResTrans, festivalLabelTrans);
    NODE(Image, festivalCurrencyIcon, festivalCurrencyResIcon);
    Shared<VMatch3::VEraseRuntimeData> _runtime;
    bool _goesOn = false;
};
