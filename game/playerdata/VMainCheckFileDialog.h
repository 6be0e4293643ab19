// Sends the player to the login with a mobile number.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainCheckFileDialog : public VGameDialogBase {
public:
    CLICK(OnClickMobileLogin);

protected:
    void Start() override;
    NODE(Text, txtDescription);
};
