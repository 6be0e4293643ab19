// Sends the player to the login with a mobile number. Nobody opens it yet.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainCheckFileDialog : public VGameDialogBase {
public:
    CLICK(OnClickMobileLogin);

protected:
    void Start() override;
    NODE(Text, txtDescription);
};
