#include "game/account/certification/VMainRealNameVerifyDialog.h"

TYPE_NAME(VMainRealNameVerifyDialog, VMainRealNameVerifyDialog::TemplateName);

void VMainRealNameVerifyDialog::Init(bool strictMode, bool appStyle) {
    _strict = strictMode;
    AppStyle->object->SetActive(appStyle);
    GameStyle->object->SetActive(!appStyle);
    (appStyle ? AppStyle : GameStyle)->ConfirmButton->object->SetActive(!strictMode);
}

void VMainRealNameVerifyDialog::OnConfirm() {
    if (!_strict) CloseDialog();
}

void VMainRealNameVerifyDialog::OnBackKey() { OnConfirm(); }
