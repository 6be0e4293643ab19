// The service has not decided yet. In the strict mode the player has to wait here.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRealNameVerifyStyle : public Component {
public:
    NODE(Button, ConfirmButton);
};

class VMainRealNameVerifyDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Real_Name_Verify_Dialog";
    void Init(bool strictMode, bool appStyle);
    CLICK(OnConfirm);
    void OnBackKey() override;

private:
    NODE(VMainRealNameVerifyStyle, AppStyle, GameStyle);
    bool _strict = false;
};
