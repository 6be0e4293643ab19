#include "game/account/dialogs/VMainMobileCodeGetDialog.h"

#include "engine/core/Text.h"
#include "engine/scene/Application.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMobileCodeGetDialog, "Main_Mobile_Code_Get_Dialog");

static void tell(const char* message) { ShowMessage(message, {.isTop = true}); }

// None when a request for this number may go out.
static const char* objectionTo(const std::string& number) {
    if (!Application::hasNetwork) return "TID_UI_MOBILE_CHECK_OFFLINE_TIPS";
    bool isNumber = Characters(number).size() == VMainMobileCodeGetDialog::PhoneNumberLength && number.starts_with('1');
    return isNumber ? nullptr : "TID_UI_MOBILE_NUM_WRONG";
}

void VMainMobileCodeGetDialog::Start() {
    _lastGetCodeTime = StableTime(Preferences.GetInt(KeyLastGetCodeTime));
    Repeat(0.5, [this] { UpdateCountdown(); });
    UpdateCountdown();
    txtDescription->object->SetActive(false);
    if (std::string last = Preferences.GetString(KeyLastUsedPhoneNumber); !last.empty()) compInputPhone->Set(last);
}

void VMainMobileCodeGetDialog::UpdateCountdown() {
    const StableTime end = _lastGetCodeTime + SendCodeInterval;
    const int secondsLeft = Clocks::LeftOf(SendCodeInterval, end - StableTime::Now());
    btnGetCode->interactable = secondsLeft <= 0;
    if (secondsLeft > 0)
        VLocalizeLabel::SetText(txtButtonText, "TID_CODE_MOBILE_NUM_CD", secondsLeft);
    else
        VLocalizeLabel::SetText(txtButtonText, "TID_UI_LOGIN_MOBILE_GET_CODE");
}

void VMainMobileCodeGetDialog::OnClickGetCode() {
    if (const char* objection = objectionTo(compInputPhone->text)) return tell(objection);
    _phone = compInputPhone->text;
    Preferences.SetString(KeyLastUsedPhoneNumber, _phone);
    Send(GameEvents::SocialManualRequestCodeSMS::Create(_phone, own([this](bool isSent) { OnCodeRequested(isSent); })));
}

void VMainMobileCodeGetDialog::OnCodeRequested(bool isSent) {
    if (!isSent) return tell("TID_UI_MOBILE_UNKNOW_WRONG");
    _lastGetCodeTime = StableTime::Now();
    Preferences.SetInt(KeyLastGetCodeTime, _lastGetCodeTime.Number());
    if (gone()) return;
    UpdateCountdown();
    txtDescription->object->SetActive(true);
    VLocalizeLabel::SetText(txtDescription, "TID_CODE_MOBILE_CHECK_DESC", _phone);
}

// A number that was only typed is not held on to: a slip in it could never be corrected.
void VMainMobileCodeGetDialog::OnClickLogin() {
    std::string number = _phone.empty() ? compInputPhone->text : _phone;
    if (const char* objection = objectionTo(number)) return tell(objection);
    if (Characters(compInputCode->text).size() != CodeLength) return tell("TID_UI_CODE_NUM_WRONG");
    Send(GameEvents::SocialManualVerifyCodeSMS::Create(number, compInputCode->text));
}

void VMainMobileCodeGetDialog::On(GameEvents::SocialConfirmLogInSMS& e) {
    if (!e.confirmUse)
        return tell(e.errorCode == ServerErrCode::CodeAuthVerifyFailed ? "TID_UI_CODE_NUM_WRONG"
                                                                       : "TID_UI_LOGIN_IN_UNKNOW_WRONG");
    const bool isToldByReward = !VUserData::Current()->HasBoundSocial;
    if (!isToldByReward) Send(GameEvents::PromptShowTip::Create("TID_UI_MOBILE_LOGIN_SUC_TIPS"));
    CloseDialog();
}
