// Lets the player look at the board behind the offer to go on, and brings that back.
#pragma once
#include "game/ui/VUIManager.h"

class VM3GameCheckDialog : public VGameDialogBase {
public:
    void Init(Ref<VGameDialogBase> dialog);
    void OnClose() override;

private:
    NODE(Image, MaskLayer);
    Ref<VGameDialogBase> _dialog;
};
