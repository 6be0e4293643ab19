#include "game/account/social/VSocialLogicBase.h"

#include "engine/core/Text.h"
#include "game/account/social/IdentityCache.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/account/social/VSocialManagerSMS.h"

std::string VSocialLogicBase::GetNameDescription(const std::string& name, int len) {
    std::u32string letters = Characters(name);
    if (letters.empty() || std::ssize(letters) < len) return name;
    return Utf8(letters.substr(0, static_cast<size_t>(std::max(len - 3, 0)))) + "...";
}

bool VSocialLogicBase::IsLoggedIn() {
    return VSocialManagerSMS::IsLoggedIn() || VSocialManagerApple::IsLoggedIn() || VSocialManagerChannel::IsLoggedIn();
}

void VSocialLogicBase::registerEvents() {
    _LoadCacheInfo();
    DefineProperty<SocialProps::UserInfo>([this] { return SocialProps::UserInfo::Create(&socialInfo); });
    DefineProperty<SocialProps::IsLoggedIn>([] { return SocialProps::IsLoggedIn::Create(IsLoggedIn()); });
}

void VSocialLogicBase::_LoadCacheInfo() {
    socialInfo = IdentityCache::Load();
    bool hasSignIn = !socialInfo.mobile.empty() || !socialInfo.appleUid.empty() || !socialInfo.channelUid.empty();
    if (!hasSignIn || !socialInfo.sessionToken.empty()) return;
    // A switch whose login never came through: the login by device leads to an account that this sign-in is not of.
    socialInfo = {};
    _SaveCacheInfo();
}

void VSocialLogicBase::_SaveCacheInfo() const { IdentityCache::Save(socialInfo); }

void VSocialLogicBase::Publish() {
    _SaveCacheInfo();
    NotifyProperty<SocialProps::IsLoggedIn>();
    NotifyProperty<SocialProps::UserInfo>();
}

void VSocialLogicBase::ApplyUserInfo() {
    if (socialInfoToConfirm) socialInfo = *socialInfoToConfirm;
    Publish();
}

// ---- signing out of one kind; a pending identity must not bring it back ----

void VSocialLogicBase::On(GameEvents::SocialLogoutSMS&) {
    VSocialManagerSMS::Instance()->LogOut();
    socialInfo.mobile.clear();
    socialInfoToConfirm.reset();
    Publish();
}

void VSocialLogicBase::On(GameEvents::SocialLogoutApple&) {
    VSocialManagerApple::Instance()->LogOut();
    socialInfo.appleUid.clear();
    socialInfo.appleToken.clear();
    socialInfoToConfirm.reset();
    Publish();
}

void VSocialLogicBase::On(GameEvents::SocialLogoutChannel&) {
    VSocialManagerChannel::Instance()->LogOut();
    socialInfo.channelUid.clear();
    socialInfo.channelToken.clear();
    socialInfoToConfirm.reset();
    Publish();
}
