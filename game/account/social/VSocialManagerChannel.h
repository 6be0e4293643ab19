// Signs in with the channel's own account. A call is ignored while one of its kind waits for the SDK, and is given up
// without an answer when the SDK reports something else.
#pragma once
#include "game/account/AccountTypes.h"
#include "game/account/social/VSocialManagerBase.h"
#include "game/platform/PlatformTypes.h"

class VSocialManagerChannel : public Singleton<VSocialManagerChannel, VSocialManagerBase> {
public:
    using Answer = Callback<ActionResult, Dict<std::string, std::string>>;
    static bool IsSupport();
    static bool IsSupportForChannel(VChannelType channelType);
    static bool IsLoggedIn();
    void LogIn(Answer callback);  // with "channelUserId" and "channelToken"
    void GetUserInfo(Answer callback);
    void LogOut() override;

private:
    void Wake() override;
    void OnLoginFinished(VPayResult code, const std::string& data);
    void OnGameService(VPayResult code, const std::string& data);
    Answer _loginCallBack, _getUserInfoCallBack;
};
