// The dish that was just cooked, and what it has brought.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainSnackBarShowDialog : public VGameDialogBase {
public:
    void Init(Row<VTableSnackRecipe::Entry> recipe);
    void OnBackKey() override {}

private:
    NODE(Image, ImgIcon, ImgReward);
    NODE(Text, TxtReward);
};
