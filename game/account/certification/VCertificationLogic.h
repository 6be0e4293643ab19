// Has every player certify his name, and keeps minors to their hours and to what they may spend.
#pragma once
#include "game/account/certification/VCertificationHelper.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

class VGameDialogBase;
namespace VJson {
struct VCertificationCheckResult;
}

class VCertificationLogic : public VLogicBase {
public:
    static constexpr const char *TempNKey = "zxb_temp_n_key", *TempINKey = "zxb_temp_i_key";  // the user's id follows
    static constexpr const char* Key_Show_Under_Age_Tip = "_Show_Under_Age_Tip";

private:
    // ---- the beginning, and each second from then on; VCertificationLogic.cpp ----
    void registerEvents() override;
    void Frame() override;
    ON(GameEvents::LoadingFinish);
    ON(GameEvents::UserDataStableFromServer);
    ON(GameEvents::FirstEnterMain);
    ON(GameEvents::LoginFinished);
    void CheckCertificationState();
    void CheckUpdateTimer();
    void CheckPlayTime(int delta);
    bool _hasLoaded = false, _hasRecord = false, _hasComeHome = false;  // it begins when all are true
    RoutineHandle _eachSecond;
    bool _isPaused = false;
    PerPlayer<float> _uncountedPlayTime = 0;  // game time, in seconds
    int _secondsSinceCount = 0;

    // ---- which dialog is due ----
    ON(GameEvents::CertificationDataChange) { UpdateNonRealNameDialog(); }
    ON(GameEvents::CertificationShowRealNameDialog, e) { UpdateNonRealNameDialog(e.slot); }
    ON(PopDialogEvents::PopCondition, e);
    void UpdateNonRealNameDialog(const std::string& slot = {});
    void UpdateCheckUnderTipDialog();
    static void CheckShowRealNameTipDialog(std::string slot);
    static void ShowVerifyDialog();
    static void ShowResultDialog(bool result, const char* errorMsg);
    static Ref<VGameDialogBase> ShowMainUnderAgeTipsDialog(UnderAgeTipType type, bool isTop);
    static Ref<VGameDialogBase> PopHalfHourTip();
    static bool IsUnStrictMode();

    // ---- purchases ----
    ON(GameEvents::CertificationVerifyPurchase, e);
    ON(GameEvents::IAP_PurchaseVerified, e);

    // ---- a log-out from one of its dialogs ----
    ON(GameEvents::CertificationLogOut);
    ON(GameEvents::FromLogoutLoginDialogClose);
    static bool IsExistLoginDialogLogOutType();
    bool _isLoggingOut = false;

    // ---- the service, VCertificationLogicService.cpp ----
    struct Check {
        std::string userName, idNum;
        LocalDate birthday;
        std::string slot;
        Callback<bool> callback{};  // has the service taken it?
        int repeats = 0;
    };
    ON(GameEvents::CertificationChangeRealNameInfo, e);
    void OnRequestCertification(const Check& check);
    void OnCertCheckResult(Check check, bool success, const VJson::VCertificationCheckResult& reply);
    void HeartBeatCertRequest(int delta);
    static void OnCertQueryResult(bool success, const VJson::VCertificationCheckResult& reply);
    static void AnnounceCertified(const std::string& slot);
    bool _isRequesting = false;
    int _secondsSinceCall = 0;

    // The entries of a pending check.
    static void SaveTempInfo(const std::string& userName, const std::string& idNum);
    static std::optional<Check> TryLoadTempInfo();
    static void ClearTempInfo();
};
