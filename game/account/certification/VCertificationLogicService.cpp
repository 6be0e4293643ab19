// What is sent to the certification service, and what its decisions do. No name and no number is ever logged.
#include "game/account/certification/CertificationMessages.h"
#include "game/account/certification/RealNameForm.h"
#include "game/account/certification/VCertificationLogic.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VXOREncryption.h"
#include "game/ui/VMainWaitingDialog.h"

using namespace VJson;
using Helper = VCertificationHelper;
using Scrambler = VXOREncryption::EncryptorDecryptor;

static constexpr const char* refusedText = "TID_CODE_REALNAME_WRONG_DESC";
static constexpr const char* automaticSlot = "pop_up";

static VCertificationData& certification() { return Helper::CertificationData(); }
static std::string userId() { return VUserData::Current()->GetUserId(); }

// ---- the entries of a pending check ----

void VCertificationLogic::SaveTempInfo(const std::string& userName, const std::string& idNum) {
    Secrets.SetString(TempNKey + userId(), Scrambler::EncryptDecrypt(userName));
    Secrets.SetString(TempINKey + userId(), Scrambler::EncryptDecrypt(idNum));
    Secrets.Save();
}

std::optional<VCertificationLogic::Check> VCertificationLogic::TryLoadTempInfo() {
    if (!Secrets.Has(TempNKey + userId()) || !Secrets.Has(TempINKey + userId())) return std::nullopt;
    std::string userName = Scrambler::EncryptDecrypt(Secrets.GetString(TempNKey + userId()));
    std::string idNum = Scrambler::EncryptDecrypt(Secrets.GetString(TempINKey + userId()));
    if (auto birthday = Helper::CheckCardReturnAge(idNum)) return Check{userName, idNum, *birthday, automaticSlot};
    ClearTempInfo();
    return std::nullopt;
}

void VCertificationLogic::ClearTempInfo() {
    Secrets.Delete(TempNKey + userId());
    Secrets.Delete(TempINKey + userId());
    Secrets.Save();
}

// ---- the check ----

void VCertificationLogic::On(GameEvents::CertificationChangeRealNameInfo& e) {
    bool hasBirthday = e.birthdayTime != DateTime();
    if (!Helper::IsCertificationOpen() || !hasBirthday || certification().Certificated() ||
        certification().Certificating())
        return e.callBack(false);
    OnRequestCertification({e.userName, e.idNum, LocalDate(e.birthdayTime), e.slot, e.callBack});
}

void VCertificationLogic::OnRequestCertification(const Check& check) {
    _isRequesting = true;
    auto answered = [this, check, waiting = VMainWaitingDialog::Wait()](bool success,
                                                                        const VCertificationCheckResult& reply) {
        waiting.End();
        _isRequesting = false;
        OnCertCheckResult(check, success, reply);
    };
    VGameNetwork::CertCheck({check.userName, check.idNum}, own(answered));
}

void VCertificationLogic::OnCertCheckResult(Check check, bool success, const VCertificationCheckResult& reply) {
    constexpr int mostRepeats = 5;
    bool wantsAnotherId = success && (reply.errcode == 2002 || reply.errcode == 2004);
    if (wantsAnotherId && ++check.repeats <= mostRepeats) return OnRequestCertification(check);
    if (!success || !reply.HasStatus()) return check.callback(false);

    int status = *reply.data.result.status;
    if (status != CertificationState::Pending) ClearTempInfo();  // first: recording a refusal would send them again
    certification().SetCertificationInfo(check.birthday, status, reply.data.result.pi);
    check.callback(true);
    if (status == CertificationState::Pending) {
        ShowVerifyDialog();
        return SaveTempInfo(check.userName, check.idNum);
    }
    if (status == CertificationState::Certified) AnnounceCertified(check.slot);
    ShowResultDialog(status == CertificationState::Certified, refusedText);
}

void VCertificationLogic::AnnounceCertified(const std::string& slot) {
    Send<GameEvents::CertificateSetRealNameSuccess>();
    RealNameForm::Report(slot, "success");
}

// ---- once a minute ----

void VCertificationLogic::HeartBeatCertRequest(int delta) {
    constexpr int interval = 60;
    if (!Helper::IsCertificationOpen()) return;
    _secondsSinceCall += delta;
    if (_secondsSinceCall < interval) return;
    _secondsSinceCall = 0;
    if (certification().Certificated()) {
        ClearTempInfo();  // another phone may have heard the decision
        if (certification().Pi().value_or("").empty())
            Log::Warning("[VCertificationLogic] CertLoginOut certificated but no pi!");
        VGameNetwork::CertLoginOut({}, {});
    } else if (certification().Certificating()) {
        VGameNetwork::CertQuery({}, &OnCertQueryResult);
    }
}

void VCertificationLogic::OnCertQueryResult(bool success, const VCertificationCheckResult& reply) {
    constexpr int noSuchCheck = 2003;
    if (!success) return;
    if (reply.errcode == noSuchCheck) {
        ClearTempInfo();
        ShowResultDialog(false, "TID_CODE_REALNAME_FAILED_DESC");
        return certification().SetCertificationInfo(CertificationState::Failed, "");
    }
    if (!reply.HasStatus()) return Log::Warning("[VCertificationLogic] OnCertQueryResult errorCode:{0}", reply.errcode);

    int status = *reply.data.result.status;
    if (status == CertificationState::Pending) return;
    ClearTempInfo();
    ShowResultDialog(status == CertificationState::Certified, refusedText);  // first: it keeps the form from opening
    certification().SetCertificationInfo(status, reply.data.result.pi);
    if (status == CertificationState::Certified) AnnounceCertified(automaticSlot);
}
