// What the service has decided. After a refusal its button leads back to the entries.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRealNameResultStyle : public Component {
public:
    NODE(Text, TxtTitle, TxtDesc, TxtButton);
    NODE(SceneObject, ResultButton, SuccessIcon, FailedIcon);
};

class VMainRealNameResultDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Real_Name_Result_Dialog";
    void Init(bool verifyResult, const std::string& errorMsg, bool isAppStyle);
    CLICK(OnConfirm);
    void OnBackKey() override;

private:
    NODE(VMainRealNameResultStyle, AppStyle, GameStyle);
    bool _result = false;
};
