// The dialogs that ask for the permission to track.
#pragma once
#include "game/ui/VGameDialogBase.h"

// Explains the system's prompt before it comes.
class VMainIdfaDialog : public VGameDialogBase {
public:
    void Init(RequestTriggerIdfaType triggerIdfaType, Callback<bool> callBack);
    CLICK(OnClickClose);
    CLICK(OnClickHandle);
    void OnClose() override { OnClickClose(); }

private:
    NODE(Text, title, desc);
    Callback<bool> _callBack;
    RequestTriggerIdfaType _triggerIdfaType = RequestTriggerIdfaType::None;
};

// Leads to the system's settings.
class VMainIdfaGuideDialog : public VGameDialogBase {
public:
    void Init(RequestTriggerIdfaType triggerIdfaType, Callback<bool> callBack);
    CLICK(OnClickClose);
    CLICK(OnClickJumpSetting);
    void OnClose() override { OnClickClose(); }

private:
    NODE(Text, title, desc);
    Callback<bool> _callBack;
};

// Stands behind the system's prompt.
class VMainIdfaSystemBgDialog : public VGameDialogBase {
public:
    static constexpr const char* DialogName = "Main_Idfa_System_Bg_Dialog";
    void Init(Callback<ATTrackingManagerAuthorizationStatus> callback);

private:
    NODE(Text, TxtDesc);  // the template says what it reads
};
