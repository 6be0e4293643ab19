// Signs in with an Apple account, where the native social module offers that.
#pragma once
#include "engine/data/JsonFwd.h"
#include "game/account/social/VSocialManagerBase.h"

class VSocialManagerApple : public Singleton<VSocialManagerApple, VSocialManagerBase> {
public:
    static bool IsSupport();
    static bool IsLoggedIn();
    void LogIn(Callback<ActionResult, JsonValue> callback);  // with "userIdentifier" and "identityToken"
    static JsonValue GetLoginData();
    void LogOut() override;
};
