// Keeps who is signed in on this device, and tells it as SocialProps.
#pragma once
#include "game/account/UserInfo.h"
#include "game/runtime/VLogicBase.h"

class VSocialLogicBase : public VLogicBase {
public:
    static bool IsLoggedIn();  // in any way
    // A name that has `len` letters already is cut too, and ends in "...".
    static std::string GetNameDescription(const std::string& name, int len);

protected:
    void registerEvents() override;
    void ApplyUserInfo();  // the pending identity counts from now on
    void _LoadCacheInfo();
    void _SaveCacheInfo() const;

    VSocial::UserInfo socialInfo;
    std::optional<VSocial::UserInfo> socialInfoToConfirm;  // a binding fills it step by step

private:
    ON(GameEvents::HasUserBoundAnySocial, e) { e.callback(IsLoggedIn()); }
    ON(GameEvents::SocialLogoutSMS);
    ON(GameEvents::SocialLogoutApple);
    ON(GameEvents::SocialLogoutChannel);
    void Publish();
};
