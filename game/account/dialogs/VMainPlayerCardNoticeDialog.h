// Tells a player of long standing that he can bind his save now.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainPlayerCardNoticeDialog : public VGameDialogBase {
    CLICK(OnClickMobileLogin);
    void Start() override;
    NODE(Text, txtGemNum);
};
