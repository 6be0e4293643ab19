#include "game/account/certification/VMainUnderAgeTipsDialog.h"

#include "game/account/certification/RealNameForm.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainUnderAgeTipsDialog, VMainUnderAgeTipsDialog::TemplateName);

void VMainUnderAgeTipsDialog::Init(UnderAgeTipType type) {
    _tipType = type;
    bool isTimeOut = type == UnderAgeTipType::Fixed, isWarning = type == UnderAgeTipType::SurplusHalf;
    loginBtn->object->SetActive(isTimeOut);
    for (auto& part : {timeObj, okBtn->object, closeBtn->object}) part->SetActive(isWarning);
    StopSchedule();
    if (isTimeOut) {
        _offersLogin = RealNameForm::MayOfferLogin();
        VLocalizeLabel::SetText(titleText, "TID_UI_UNDER_AGE_TIME_OUT_TITLE");
        VLocalizeLabel::SetText(descText, "TID_CODE_UNDER_AGE_TIME_OUT_DESC");
        VLocalizeLabel::SetText(loginBtnText, _offersLogin ? RealNameForm::LoginButtonText() : "TID_CODE_CONFIRM");
    } else if (isWarning) {
        VLocalizeLabel::SetText(titleText, "TID_UI_UNDER_AGE_TIPS_TITLE");
        VLocalizeLabel::SetText(descText, "TID_CODE_UNDER_AGE_TIPS_DESC_2");
        StartCountDown();
    } else {
        VLocalizeLabel::SetPlainText(titleText, "");
        VLocalizeLabel::SetPlainText(descText, "");
    }
}

void VMainUnderAgeTipsDialog::StartCountDown() {
    int endHour = VGameRuntime::GameConfig()->GameTimeEnd;
    halfEndTime = LocalDate::Now().Date().AddSeconds(endHour * VTimeUtils::One_Hour_Second);
    if (!UpdateCountDownUi()) _loopedCallback = Repeat(1, [this] { return UpdateCountDownUi(); });
}

bool VMainUnderAgeTipsDialog::UpdateCountDownUi() {
    int seconds = static_cast<int>(halfEndTime - LocalDate::Now());
    timeObj->SetActive(seconds >= 1);
    if (seconds >= 1) timeText->text = GameUtils::DurationToHMSOrDayUnified(seconds);
    return seconds < 1;
}

void VMainUnderAgeTipsDialog::OnClickLogin() {
    if (!_offersLogin) {
        Send<GameEvents::GameQuit>();
        return;
    }
    Send<GameEvents::CertificationLogOut>();
    CloseDialog();
}
