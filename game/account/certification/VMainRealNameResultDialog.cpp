#include "game/account/certification/VMainRealNameResultDialog.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRealNameResultDialog, VMainRealNameResultDialog::TemplateName);

void VMainRealNameResultDialog::Init(bool verifyResult, const std::string& errorMsg, bool isAppStyle) {
    _result = verifyResult;
    AppStyle->object->SetActive(isAppStyle);
    GameStyle->object->SetActive(!isAppStyle);
    auto style = isAppStyle ? AppStyle : GameStyle;
    VLocalizeLabel::SetText(style->TxtTitle,
                            _result ? "TID_CODE_REALNAME_SUCCESS_TITLE" : "TID_CODE_REALNAME_FAIL_TITLE");
    VLocalizeLabel::SetText(style->TxtDesc, _result ? "TID_CODE_REALNAME_SUCCESS_DESC" : errorMsg);
    VLocalizeLabel::SetText(style->TxtButton,
                            _result ? "TID_CODE_REALNAME_SUCCESS_RETRY" : "TID_CODE_REALNAME_FAIL_RETRY");
    style->SuccessIcon->SetActive(_result);
    style->FailedIcon->SetActive(!_result);
}

void VMainRealNameResultDialog::OnConfirm() {
    CloseDialog();
    if (!_result) Send(GameEvents::CertificationShowRealNameDialog::Create(true, "manual"));
}

void VMainRealNameResultDialog::OnBackKey() {
    if (_result) OnConfirm();
}
