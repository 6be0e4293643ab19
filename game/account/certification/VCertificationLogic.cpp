#include "game/account/certification/VCertificationLogic.h"

#include "game/account/certification/VMainRealNameResultDialog.h"
#include "game/account/certification/VMainRealNameTipsDialog.h"
#include "game/account/certification/VMainRealNameVerifyDialog.h"
#include "game/account/certification/VMainUnderAgeTipsDialog.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shop/purchase/StoreTypes.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

LOGIC(VCertificationLogic, 730);

using namespace GameEvents;
using Helper = VCertificationHelper;

static VCertificationData& record() { return Helper::CertificationData(); }

static bool isRestrictedMinor() {
    return VGameRuntime::CertificationUnderageEnabled() && record().Certificated() && !record().IsAdult();
}

template <class Dialog> static Ref<Dialog> findDialog() {
    return VUIManager::FindDialogByName(Dialog::TemplateName).template as<Dialog>();
}

template <class Dialog> static void closeDialog() {
    if (auto dialog = findDialog<Dialog>()) dialog->CloseDialog();
}

template <class Dialog> static Ref<Dialog> pushDialog(bool isTop = true) {
    return VUIManager::PushDialog<Dialog>(Dialog::TemplateName, {.isTop = isTop});
}

// ---- the beginning, and each second from then on ----

void VCertificationLogic::registerEvents() {
    Listen(Application::paused, [this](bool paused) { _isPaused = paused; });
    OfferPopDialog(this, VPopEvent::under_age_tips, &PopHalfHourTip);
}

void VCertificationLogic::On(LoadingFinish&) {
    _hasLoaded = true;
    CheckCertificationState();
}

void VCertificationLogic::On(UserDataStableFromServer&) {
    _hasRecord = true;
    CheckCertificationState();
}

void VCertificationLogic::On(FirstEnterMain&) {
    _hasComeHome = true;
    CheckCertificationState();
}

void VCertificationLogic::On(LoginFinished&) {
    if (VGameRuntime::IsOffline()) return;
    Send(BiEvents::VGB_SendRealName::Create(Helper::IsCertificationOpen() ? "open" : "close"));
    Send(BiEvents::VGB_SendRealName::Create(VGameRuntime::CertificationUnderageEnabled() ? "Unidentified_open"
                                                                                         : "Unidentified_close"));
}

void VCertificationLogic::CheckCertificationState() {
    if (!_hasLoaded || !_hasRecord || !_hasComeHome) return;
    _hasComeHome = false;  // so it begins only once
    CheckUpdateTimer();
    UpdateNonRealNameDialog();
    UpdateCheckUnderTipDialog();
}

void VCertificationLogic::CheckUpdateTimer() {
    _eachSecond.Stop();
    _eachSecond = Repeat(1, [this] {
        CheckPlayTime(1);
        HeartBeatCertRequest(1);
    });
}

void VCertificationLogic::Frame() {
    if (!_isPaused) _uncountedPlayTime += Clock::delta;
}

void VCertificationLogic::CheckPlayTime(int delta) {
    constexpr int interval = 5;
    if (!Helper::IsCertificationOpen() && !VGameRuntime::CertificationUnderageEnabled()) return;
    _secondsSinceCount += delta;
    if (_secondsSinceCount < interval) return;
    _secondsSinceCount = 0;
    record().CheckPlayTime(std::exchange(_uncountedPlayTime, 0));
    UpdateNonRealNameDialog();
    UpdateCheckUnderTipDialog();
}

// ---- which dialog is due ----

static constexpr int lenientMode = 1, strictMode = 2;  // what the server may set

bool VCertificationLogic::IsUnStrictMode() { return VGameConfig::REARL_NAME_CERT_ENABLE_MODE == lenientMode; }

void VCertificationLogic::On(PopDialogEvents::PopCondition& e) {
    if (_isLoggingOut) return;
    UpdateCheckUnderTipDialog();
    if (e.condition == VPopCondition::m3_pass || e.condition == VPopCondition::m3_fail) UpdateNonRealNameDialog();
}

void VCertificationLogic::UpdateNonRealNameDialog(const std::string& slot) {
    if (!Helper::IsCertificationOpen() || record().Certificated() || IsExistLoginDialogLogOutType()) return;
    if (record().Certificating()) {
        if (!IsUnStrictMode()) ShowVerifyDialog();
        return;
    }
    if (record().CertificateFailed() && findDialog<VMainRealNameResultDialog>()) return;
    if (findDialog<VMainRealNameTipsDialog>()) return;
    std::optional<Check> kept = IsUnStrictMode() ? TryLoadTempInfo() : std::nullopt;
    if (!kept)
        CheckShowRealNameTipDialog(slot);
    else if (!_isRequesting)
        OnRequestCertification(*kept);
}

void VCertificationLogic::CheckShowRealNameTipDialog(std::string slot) {
    if (!Helper::IsCertificationOpen() || record().Certificated() || record().Certificating() ||
        IsExistLoginDialogLogOutType())
        return;
    auto dialog = pushDialog<VMainRealNameTipsDialog>();
    closeDialog<VMainUnderAgeTipsDialog>();
    if (slot.empty()) slot = VGameRuntime::IsIntroRunning() ? "beginner" : "pop_up";
    dialog->Init(VMainRealNameTipsDialog::RealNameTipType::Force, true, slot);
}

void VCertificationLogic::ShowVerifyDialog() {
    if (findDialog<VMainRealNameVerifyDialog>()) return;
    pushDialog<VMainRealNameVerifyDialog>()->Init(VGameConfig::REARL_NAME_CERT_ENABLE_MODE == strictMode,
                                                  Helper::CheckRealNameTipUseAppStyleUi());
}

void VCertificationLogic::ShowResultDialog(bool result, const char* errorMsg) {
    closeDialog<VMainRealNameVerifyDialog>();
    closeDialog<VMainRealNameResultDialog>();
    pushDialog<VMainRealNameResultDialog>()->Init(result, errorMsg, Helper::CheckRealNameTipUseAppStyleUi());
}

void VCertificationLogic::UpdateCheckUnderTipDialog() {
    if (IsExistLoginDialogLogOutType()) return;
    bool isTimeOut = isRestrictedMinor() && Helper::GetUnderAgeTipType() == UnderAgeTipType::Fixed;
    auto shown = findDialog<VMainUnderAgeTipsDialog>();
    bool showsTimeOut = shown && shown->TipType() == UnderAgeTipType::Fixed;
    if (isTimeOut == showsTimeOut) return;
    if (shown) shown->CloseDialog();
    if (isTimeOut) ShowMainUnderAgeTipsDialog(UnderAgeTipType::Fixed, true);
}

Ref<VGameDialogBase> VCertificationLogic::ShowMainUnderAgeTipsDialog(UnderAgeTipType type, bool isTop) {
    auto dialog = pushDialog<VMainUnderAgeTipsDialog>(isTop);
    dialog->Init(type);
    return dialog;
}

Ref<VGameDialogBase> VCertificationLogic::PopHalfHourTip() {
    int today = Helper::GetTimeNowDateInt();
    if (!isRestrictedMinor() || Helper::GetUnderAgeTipType() != UnderAgeTipType::SurplusHalf ||
        VStoryLogic::IsRunningOrDue() || VGameRuntime::IsIntroRunning() ||
        Preferences.GetInt(Key_Show_Under_Age_Tip, -1) == today)
        return nullptr;
    Preferences.SetInt(Key_Show_Under_Age_Tip, today);
    return ShowMainUnderAgeTipsDialog(UnderAgeTipType::SurplusHalf, false);
}

// ---- purchases ----

// Empty when he may; else he is told why not.
static std::string refuseMinor(int price) {
    VCertificationData::Limit limit = record().CanShopAsUnderage(price);
    if (!limit.isCanNot && !limit.isOnceBuy && !limit.isMonthBuy) return {};
    bool isChild = record().Age() >= 8 && record().Age() <= 15;
    const char* ofHisAge = isChild ? "TID_BUYING_LIMIT_DESC_2" : "TID_BUYING_LIMIT_DESC_3";
    auto message = ShowMessage(limit.isCanNot ? "TID_BUYING_LIMIT_DESC_1" : ofHisAge);
    message->titleBar->SetActive(true);
    VLocalizeLabel::SetText(message->titleLabel, "TID_BUYING_LIMIT_TITLE");
    if (limit.isCanNot) return "cannot buy";
    return limit.isOnceBuy ? "exceed once" : "exceed month";
}

void VCertificationLogic::On(CertificationVerifyPurchase& e) {
    if (!Helper::IsCertificationOpen()) return e.callback("");
    if (!record().Certificated()) {
        if (record().Certificating())
            ShowVerifyDialog();
        else
            CheckShowRealNameTipDialog("");
        return e.callback("not real Name");
    }
    e.callback(isRestrictedMinor() ? refuseMinor(static_cast<int>(e.iapEntry->PurchaseDollar)) : "");
}

void VCertificationLogic::On(IAP_PurchaseVerified& e) {
    if (!Helper::IsCertificationOpen() || !isRestrictedMinor()) return;
    if (auto product = VOrderNotes::OfPresentPlayer().ProductOf({e.productId, e.tranId, e.paymentName}))
        record().RecordShopping(static_cast<int>(product->PurchaseDollar));
}

// ---- a log-out from one of its dialogs ----

bool VCertificationLogic::IsExistLoginDialogLogOutType() { return bool(VMainLoginDialog::OfLogOut()); }

void VCertificationLogic::On(CertificationLogOut&) {
    _isLoggingOut = true;
    if (Helper::IsLoggedIn()) Send<LogOutToGuestAccount>();
    Send(ShowMainLoginDialog::Create(VLoginOpenScene::FromLogout));
}

void VCertificationLogic::On(FromLogoutLoginDialogClose&) {
    if (IsExistLoginDialogLogOutType()) return;  // he has logged out again while the first one closed
    if (!std::exchange(_isLoggingOut, false)) return;
    UpdateNonRealNameDialog();
    UpdateCheckUnderTipDialog();
}
