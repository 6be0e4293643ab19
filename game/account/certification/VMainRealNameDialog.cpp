#include "game/account/certification/VMainRealNameDialog.h"

#include "game/account/certification/RealNameForm.h"
#include "game/runtime/GameUtils.h"

TYPE_NAME(VMainRealNameDialog, "Main_Real_Name_Dialog");

void VMainRealNameDialog::Start() {
    nameInputField->characterLimit = 10;  // meant, though the tips dialog takes longer names
    cardInputField->characterLimit = RealNameForm::CardLength;
    GameUtils::ReplaceSystemChsFont(nameInputField->txtInput);
}

void VMainRealNameDialog::Init(const std::string& slot) {
    _slot = slot;
    RealNameForm::Report(slot, "start");
}

void VMainRealNameDialog::OnClickCheckRealName() {
    if (const char* tip = RealNameForm::Submit(nameInputField->text, cardInputField->text, _slot, {}))
        GameUtils::Prompt(tip);
    else
        CloseDialog();
}

void VMainRealNameDialog::OnCloseRealName() {
    RealNameForm::ReportEndUnlessCertified(_slot);
    CloseDialog();
}
