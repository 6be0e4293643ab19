// Signs in with a mobile number and a code that is sent to it.
#pragma once
#include "game/account/social/VSocialManagerBase.h"

class VSocialManagerSMS : public Singleton<VSocialManagerSMS, VSocialManagerBase> {
public:
    static bool IsLoggedIn();
    void RequestVerifyCode(const std::string& mobile, Callback<ActionResult> callback);
    void LogOut() override;
};
