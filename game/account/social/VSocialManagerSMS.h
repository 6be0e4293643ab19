// For the sign-in with a mobile number: asks for the code that is sent to it, and signs out. VSocialLogic signs in.
#pragma once
#include "game/account/social/VSocialManagerBase.h"

class VSocialManagerSMS : public Singleton<VSocialManagerSMS, VSocialManagerBase> {
public:
    static bool IsLoggedIn();
    void RequestVerifyCode(const std::string& mobile, Callback<ActionResult> callback);
    void LogOut() override;
};
