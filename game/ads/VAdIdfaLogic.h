// Before a video it may be time to ask for the permission to track: first in our words, then by the system's prompt;
// once that is answered, only the system's settings can change it. The video waits meanwhile.
#pragma once
#include "game/ads/VAdIdfaHelp.h"
#include "game/runtime/VLogicBase.h"

class VAdIdfaLogic : public VLogicBase {
public:
    static bool IsRequestAuthorization();  // the system's prompt has been answered
    static bool HasIdfaAccess() { return Preferences.GetInt(VAdIdfaHelp::KEY_IDFA_PERMISSION_STATE) == 1; }

private:
    struct ProcessIdfaData {
        RequestTriggerIdfaType TriggerIdfaType;
        Callback<bool> AdCallBack;  // whether the video goes on
        bool IsJumpSetting = false;
    };

    void registerEvents() override;
    ON(IdfaEvent::TryRvShowIdfaDialog, e);
    ON(IdfaEvent::HandleIdfaState, e);
    ON(IdfaEvent::RequestIdfaAuth, e);

    static void RefreshIdfaState();
    static void CheckBiJumpSetting();
    static bool CheckCommonState();
    static RequestTriggerIdfaType CheckRvRequest(VRvType rvType);  // None: he is not asked
    static bool ShowDialog(RequestTriggerIdfaType trigger, const Callback<bool>& closeBack);
    static void ShowIdfaGuideDialog(RequestTriggerIdfaType trigger, const Callback<bool>& closeBack);
    void OnDialogClosed(VRvType rvType, bool isHandle);
    void ProcessAuthorizationState();
    void CheckApplicationPause(bool isPaused);

    std::optional<ProcessIdfaData> _processIdfaData;
};
