#include "game/ads/IdfaDialogs.h"

#include "game/ads/VAdIdfaHelp.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainIdfaDialog, "Main_Idfa_Request_Dialog");
TYPE_NAME(VMainIdfaGuideDialog, "Main_Idfa_Request_2_Dialog");
TYPE_NAME(VMainIdfaSystemBgDialog, VMainIdfaSystemBgDialog::DialogName);

static void writeByTrigger(const Ref<Text>& label, RequestTriggerIdfaType trigger, const char* ofCount,
                           const char* ofTime) {
    if (trigger == RequestTriggerIdfaType::None) return;
    VLocalizeLabel::SetText(label, trigger == RequestTriggerIdfaType::Count ? ofCount : ofTime);
}

void VMainIdfaDialog::Init(RequestTriggerIdfaType triggerIdfaType, Callback<bool> callBack) {
    _triggerIdfaType = triggerIdfaType;
    _callBack = std::move(callBack);
    writeByTrigger(title, triggerIdfaType, "TID_CODE_IDFA_REQUEST_TITLE1", "TID_CODE_IDFA_REQUEST_TITLE2");
    writeByTrigger(desc, triggerIdfaType, "TID_CODE_IDFA_REQUEST_DESC1_1", "TID_CODE_IDFA_REQUEST_DESC2_1");
}

void VMainIdfaDialog::OnClickClose() {
    VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_GAME_CANCEL);
    std::exchange(_callBack, nullptr)(false);
    CloseDialog();
}

void VMainIdfaDialog::OnClickHandle() {
    VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_GAME_AGRESS);
    Send(IdfaEvent::HandleIdfaState::Create(_triggerIdfaType, std::exchange(_callBack, nullptr)));
    CloseDialog();
}

void VMainIdfaGuideDialog::Init(RequestTriggerIdfaType triggerIdfaType, Callback<bool> callBack) {
    _callBack = std::move(callBack);
    writeByTrigger(title, triggerIdfaType, "TID_CODE_IDFA_REQUEST_TITLE1", "TID_CODE_IDFA_REQUEST_TITLE2");
    writeByTrigger(desc, triggerIdfaType, "TID_CODE_IDFA_REQUEST_DESC1_2", "TID_CODE_IDFA_REQUEST_DESC2_2");
}

void VMainIdfaGuideDialog::OnClickClose() {
    std::exchange(_callBack, nullptr)(false);
    VAdIdfaHelp::Report(VAdIdfaHelp::BI_STEP_FUNNEL_CANCEL);
    CloseDialog();
}

void VMainIdfaGuideDialog::OnClickJumpSetting() {
    std::exchange(_callBack, nullptr)(true);
    CloseDialog();
}

void VMainIdfaSystemBgDialog::Init(Callback<ATTrackingManagerAuthorizationStatus> callback) {
    Send(IdfaEvent::RequestIdfaAuth::Create(own([this, callback](ATTrackingManagerAuthorizationStatus answer) {
        callback(answer);
        if (!gone()) CloseDialog();
    })));
}
