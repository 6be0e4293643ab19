// Asks before gems are paid for a look.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainVideoFurnitureConfirmDialog : public VGameDialogBase {
public:
    void Init(Callback<> confirmHandler, Callback<> closeHandler, int price);
    CLICK(OnConfirm) { Answer(confirmHdl); }
    void OnClose() override { Answer(closeHdl); }

private:
    void Answer(Callback<> chosen);

    NODE(Text, txtPrice, desc);
    Callback<> confirmHdl, closeHdl;
};
