#include "game/ads/VAdIdfaLogic.h"

#include "game/ads/IdfaDialogs.h"
#include "game/ads/VAdLogic.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/level/VEraseManager.h"
#include "game/platform/VelCoreWrapper.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VAdIdfaLogic, "VAdIdfaLogic");

using TrackingStatus = ATTrackingManagerAuthorizationStatus;

template <class... Arguments> static void logIdfa(const std::string& line, const Arguments&... arguments) {
    Log::Info("[VAdIdfaLogic] " + line, arguments...);
}

void VAdIdfaLogic::registerEvents() {
    Listen(Application::paused, [this](bool isPaused) { CheckApplicationPause(isPaused); });
    RefreshIdfaState();
    CheckBiJumpSetting();
}

bool VAdIdfaLogic::IsRequestAuthorization() {
    const TrackingStatus status = VAdIdfaHelp::GetTrackingAuthorizationStatus();
    logIdfa("IsRequestAuthorization status {0}", NameOf(status));
    return status != TrackingStatus::NotDetermined;
}

void VAdIdfaLogic::RefreshIdfaState() {
    const TrackingStatus status = VAdIdfaHelp::GetTrackingAuthorizationStatus();
    const bool hasAccess = status == TrackingStatus::Authorized;
    logIdfa("RefreshIdfaState lastAccess:{0} newAccess:{1} status:{2}", HasIdfaAccess(), hasAccess, NameOf(status));
    Preferences.SetInt(VAdIdfaHelp::KEY_IDFA_PERMISSION_STATE, hasAccess ? 1 : 0);
}

void VAdIdfaLogic::CheckBiJumpSetting() {
    if (Preferences.GetInt(VAdIdfaHelp::KEY_JUMP_SETTING_ACCESS) == 1)
        VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_FUNNEL_AGAIN, HasIdfaAccess());
    Preferences.Delete(VAdIdfaHelp::KEY_JUMP_SETTING_ACCESS);
}

// ---- whether he is asked ----
bool VAdIdfaLogic::CheckCommonState() {
    auto refuse = [](const char* why) {
        logIdfa("CheckCommonState {0}", why);
        return false;
    };
    if (VAdIdfaHelp::platform.isAndroid) return refuse("android not support");
    if (!VAdIdfaHelp::platform.asksForPermission()) return false;
    if (!VAdIdfaHelp::IsFeatureIdfaRequestOpen()) return refuse("Feature !=1 ");
    if (HasIdfaAccess()) return refuse("have idfa access ");
    return true;
}

RequestTriggerIdfaType VAdIdfaLogic::CheckRvRequest(VRvType rvType) {
    const std::string type = NameOf(rvType);
    auto refuse = [](const std::string& line) {
        logIdfa(line);
        return RequestTriggerIdfaType::None;
    };
    if (!CheckCommonState()) return refuse("CheckRvRequest CheckCommonState false");
    auto row = VAdLogic::GetEntryFromRvType(rvType);
    if (!row) return refuse("CheckRvRequest " + type + " adEntry is null ");
    // Who is about to play a level is not led to the settings. Within a level ShowDialog leads nobody there.
    if ((rvType == VRvType::levelBooster || rvType == VRvType::addSteps) && IsRequestAuthorization())
        return refuse("CheckRvRequest specialRv " + type + " IsRequestAuthorization:True ");
    if (!Ask<GameEvents::VGA_CheckRvAvailability>(rvType))
        return refuse("CheckRvRequest " + type + " Rv not Availability ");

    const int remaining = VAdLogic::GetRemainingCountFromRvType(rvType);
    const StableTime lastTime(Preferences.GetInt(VAdIdfaHelp::KEY_RV_LAST_SHOW_TIME));
    const int waited = StableTime::Now() - lastTime;
    const int coolDown = VGameRuntime::GameConfig()->IdfaRequestRvCd;
    logIdfa(
        "CheckRvRequest {0} IdfaRequestLimitRv:{1} remainingCount:{2} lastTime:{3} waitTime:{4} IdfaRequestRvCd:{5}",
        type, row->IdfaRequestRemainRv, remaining, lastTime, waited, coolDown);
    const bool areFewLeft = row->IdfaRequestRemainRv != -1 && row->IdfaRequestRemainRv >= remaining;
    if (!areFewLeft && waited <= coolDown) return refuse("not found triggerIdfaType");
    const auto trigger = areFewLeft ? RequestTriggerIdfaType::Count : RequestTriggerIdfaType::Cd;
    logIdfa("match triggerIdfaType:{0}", NameOf(trigger));
    return trigger;
}

// ---- the asking ----
void VAdIdfaLogic::On(IdfaEvent::TryRvShowIdfaDialog& e) {
    const Callback<bool> goOn = e.callBack;
    if (VAdIdfaHelp::platform.isStoreReview)
        return Send(IdfaEvent::RequestIdfaAuth::Create(loose([goOn](TrackingStatus) { goOn(true); })));

    const RequestTriggerIdfaType trigger = CheckRvRequest(e.rvType);
    auto closeBack = own([this, rvType = e.rvType](bool isHandle) { OnDialogClosed(rvType, isHandle); });
    if (trigger == RequestTriggerIdfaType::None || !ShowDialog(trigger, closeBack)) return goOn(true);
    _processIdfaData = ProcessIdfaData{trigger, goOn};
    Preferences.SetInt(VAdIdfaHelp::KEY_RV_LAST_SHOW_TIME, StableTime::Now().Number());
}

bool VAdIdfaLogic::ShowDialog(RequestTriggerIdfaType trigger, const Callback<bool>& closeBack) {
    const bool isAnswered = IsRequestAuthorization();
    logIdfa("ShowDialog isRequest:{0} triggerIdfaType:{1}", isAnswered, NameOf(trigger));
    if (isAnswered && VMatch3::VEraseManager::IsInM3()) {
        logIdfa("ShowDialog in m3");
        return false;
    }
    if (isAnswered) {
        ShowIdfaGuideDialog(trigger, closeBack);
        return true;
    }
    VUIManager::PushDialog<VMainIdfaDialog>("Main_Idfa_Request_Dialog")->Init(trigger, closeBack);
    logIdfa("ShowDialog Main_Idfa_Request_Dialog");
    VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_POP_GAME);
    return true;
}

void VAdIdfaLogic::ShowIdfaGuideDialog(RequestTriggerIdfaType trigger, const Callback<bool>& closeBack) {
    VUIManager::PushDialog<VMainIdfaGuideDialog>("Main_Idfa_Request_2_Dialog")->Init(trigger, closeBack);
    logIdfa("ShowDialog Main_Idfa_Request_2_Dialog");
    VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_POP_FUNNEL);
}

void VAdIdfaLogic::On(IdfaEvent::HandleIdfaState& e) {
    const std::string status = NameOf(VAdIdfaHelp::GetTrackingAuthorizationStatus());
    const bool isAnswered = IsRequestAuthorization();
    logIdfa("HandleIdfaState HandleIdfaState curState:{0} IsRequestAuthorization:{1}", status, isAnswered);
    if (isAnswered) {
        logIdfa("HandleIdfaState ShowIdfaGuideDialog");
        return ShowIdfaGuideDialog(e.triggerIdfaType, e.callBack);
    }
    VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_POP_SYSTEM);
    logIdfa("HandleIdfaState RequestTrackingAuthorizationWithCompletionHandler curState:{0}", status);
    VUIManager::PushDialog<VMainIdfaSystemBgDialog>(VMainIdfaSystemBgDialog::DialogName, {.isTop = true})
        ->Init(loose(
            [closeBack = e.callBack](TrackingStatus answer) { closeBack(answer == TrackingStatus::Authorized); }));
    // Else the notice of ages would still be in front after the system's prompt.
    if (auto ages = VUIManager::FindDialogByName("Main_Age_Labeling_Dialog")) ages->CloseDialog();
}

void VAdIdfaLogic::On(IdfaEvent::RequestIdfaAuth& e) {
    const TrackingStatus lastState = VAdIdfaHelp::GetTrackingAuthorizationStatus();
    VAdIdfaHelp::platform.request(own([this, lastState, callBack = e.callBack](TrackingStatus answer) {
        if (lastState == TrackingStatus::NotDetermined)
            logIdfa("HandleIdfaState save request_idfa lastState:{0} status:{1}", NameOf(lastState), NameOf(answer));
        logIdfa("HandleIdfaState RequestTracking result: {0}", NameOf(answer));
        RefreshIdfaState();
        if (answer == TrackingStatus::Authorized) {
            VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_SYSTEM_AGRESS, true);
            ProcessAuthorizationState();
        } else {
            VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_SYSTEM_CANCEL);
        }
        callBack(answer);
    }));
}

// ---- the answer ----
void VAdIdfaLogic::OnDialogClosed(VRvType rvType, bool isHandle) {
    if (!_processIdfaData) return;  // he has agreed at the system's prompt, and the video runs
    if (!isHandle) {
        auto row = VAdLogic::GetEntryFromRvType(rvType);
        logIdfa("TryRvShowIdfaDialog dialog close rvType:{0} remainRv:{1}", NameOf(rvType),
                row ? row->IdfaRequestRemainRv : -1);
        return ProcessAuthorizationState();
    }
    logIdfa("TryRvShowIdfaDialog OpenAppSetting");
    _processIdfaData->IsJumpSetting = true;
    Preferences.SetInt(VAdIdfaHelp::KEY_JUMP_SETTING_ACCESS, 1);
    VelSDK::VelCoreWrapper::OpenAppSetting();
}

void VAdIdfaLogic::ProcessAuthorizationState() {
    const std::optional<ProcessIdfaData> request = std::exchange(_processIdfaData, {});
    if (!request) return logIdfa("ProcessAuthorizationState _processIdfaData is null");
    // The last videos of a day are for who allows tracking.
    const bool isShowRv = HasIdfaAccess() || request->TriggerIdfaType == RequestTriggerIdfaType::Cd;
    logIdfa("ProcessAuthorizationState triggerType:{0} access:{1} isShowRv:{2}", NameOf(request->TriggerIdfaType),
            HasIdfaAccess(), isShowRv);
    request->AdCallBack(isShowRv);
}

void VAdIdfaLogic::CheckApplicationPause(bool isPaused) {
    if (!isPaused) RefreshIdfaState();
    if (!_processIdfaData || !_processIdfaData->IsJumpSetting) return;
    const std::string trigger = NameOf(_processIdfaData->TriggerIdfaType);
    if (isPaused) return logIdfa("CheckApplicationPause pause triggerType:{0}", trigger);
    logIdfa("CheckApplicationPause resume triggerType:{0}", trigger);
    ProcessAuthorizationState();
    CheckBiJumpSetting();
}
