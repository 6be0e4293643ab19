#include "game/account/certification/VMainRealNameTipsDialog.h"

#include "engine/motion/Tween.h"
#include "game/account/VChannelInfo.h"
#include "game/account/certification/RealNameForm.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/platform/analytics/VFunnelLogic.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRealNameTipsDialog, VMainRealNameTipsDialog::TemplateName);

// ---- the dialog ----

void VMainRealNameTipsDialog::Init(RealNameTipType tipType, bool /*isTopUi*/, const std::string& slot) {
    _tipType = tipType;
    _slot = slot;
    bool isAppStyle = VCertificationHelper::CheckRealNameTipUseAppStyleUi();
    appStyleUi->UpdateUi();
    gameStyleUi->UpdateUi();
    appStyleUi->object->SetActive(isAppStyle);
    gameStyleUi->object->SetActive(!isAppStyle);
    RealNameForm::Report(slot, "start");
    if (VGameRuntime::IsIntroRunning() && VGameRuntime::IsNewPlayer()) {
        VFunnelLogic::startAntiAddiction();
        ClosedEvent += &VFunnelLogic::endAntiAddiction;
    }
}

void VMainRealNameTipsDialog::OnClickLogin() {
    if (VChannelInfo::IsOfflineOpenCertificate() && VGameRuntime::IsOffline())
        return GetCurTipUi()->ShowTips("TID_UI_REAL_NAME_OFFLINE");
    Send<GameEvents::CertificationLogOut>();
    CloseDialog();
}

void VMainRealNameTipsDialog::OnClose() {
    RealNameForm::ReportEndUnlessCertified(_slot);
    VGameDialogBase::OnClose();
}

// ---- one of its two looks ----

void VMainRealNameTipsUi::Wake() {
    nameInputField->characterLimit = 15;
    cardInputField->characterLimit = RealNameForm::CardLength;
    GameUtils::ReplaceSystemChsFont(nameInputField->txtInput);
    GameUtils::ReplaceSystemChsFont(cardInputField->txtInput);
}

void VMainRealNameTipsUi::UpdateUi() {
    VLocalizeLabel::SetText(titleText, "TID_UI_REAL_NAME_TITLE");
    VLocalizeLabel::SetText(descText, "TID_UI_REAL_NAME_DESC");
    VLocalizeLabel::SetText(loginBtnText, RealNameForm::LoginButtonText());
    loginBtn->object->SetActive(RealNameForm::MayOfferLogin());
    checkBtn->object->SetActive(true);
    tipGo->SetActive(false);
}

void VMainRealNameTipsUi::OnClickCheckRealName(const std::string& slot) {
    auto checked = own([this](bool isJudged) {
        if (!gone()) OnChecked(isJudged);
    });
    if (const char* tip = RealNameForm::Submit(nameInputField->text, cardInputField->text, slot, checked))
        ShowTips(tip);
}

void VMainRealNameTipsUi::OnChecked(bool isJudged) {
    if (!isJudged) return ShowTips("TID_UI_NAME_ID_NO_MATCH");
    canvasGroup->interactable = false;
    if (auto dialog = VCertificationHelper::GetRealNameTipsDialog()) dialog->OnClose();
}

void VMainRealNameTipsUi::ShowTips(const std::string& textId, Callback<> onComplete) {
    constexpr const char* tweenId = "RealNameShowTip";
    Tween::KillId(tweenId, true);
    VLocalizeLabel::SetText(tipsText, textId);
    tipGo->SetActive(true);
    PlayObjectAnimation(tipGo, TipAnimOpen);
    auto fadeOut = loose([self = Ref<VMainRealNameTipsUi>(this)] {
        if (self) self->PlayObjectAnimation(self->tipGo, self->TipAnimClose);
    });
    auto end = loose([tip = tipGo, onComplete] {
        if (tip) tip->SetActive(false);
        onComplete();
    });
    Sequence().Wait(1.2f).Call(fadeOut).Wait(1).Call(end).Id(tweenId);
}
