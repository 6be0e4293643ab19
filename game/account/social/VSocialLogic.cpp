#include "game/account/social/VSocialLogic.h"

#include "game/account/dialogs/VFacebookRewardDialog.h"
#include "game/account/social/IdentityCache.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VSocialLogic, 230);

using namespace GameEvents;

void VSocialLogic::registerEvents() {
    VSocialLogicBase::registerEvents();
    Listen<SocialProps::IsLoggedIn>([](auto&) { ChangeLastLoginStatus(); });
    OfferPopDialog(this, VPopEvent::fb_guide, &PopBindGuide);
    OfferPopDialog(this, VPopEvent::first_bind_reward, [] { return IsLoggedIn() ? OfferFirstBindReward() : nullptr; });
}

// ---- the identity ----

void VSocialLogic::On(AcquireSessionToken& e) {
    std::string token = Secrets.GetString(IdentityCache::SessionToken);
    e.callback(!token.empty(), token);
}

void VSocialLogic::On(ApplySocialInfoSessionToken& e) {
    if (e.token.empty()) return;        // a login that failed takes none away
    socialInfo.sessionToken = e.token;  // else a sign-out would save the token of the start again
    if (!socialInfoToConfirm) return;
    socialInfoToConfirm->sessionToken = e.token;
    ApplyUserInfo();
}

void VSocialLogic::On(ApplySocialInfoSMS& e) {
    if (!socialInfoToConfirm) return;
    socialInfoToConfirm->mobile = e.mobile;
    socialInfoToConfirm->sessionToken = e.token;
    ApplyUserInfo();
}

void VSocialLogic::On(ApplySocialInfoAppleSignIn& e) {
    if (!socialInfoToConfirm) return;
    socialInfoToConfirm->appleUid = e.appleUid;
    socialInfoToConfirm->appleToken = e.appleToken;
    socialInfoToConfirm->sessionToken = e.token;
    ApplyUserInfo();
}

void VSocialLogic::On(ApplySocialInfoChannel& e) {
    if (!socialInfoToConfirm) return;
    socialInfoToConfirm->channelUid = e.channelUid;
    socialInfoToConfirm->channelToken = e.channelToken;
    socialInfoToConfirm->sessionToken = e.token;
    ApplyUserInfo();
}

void VSocialLogic::On(SocialConfirmLogInSMS& e) { OnConfirm(e.confirmUse, *VSocialManagerSMS::Instance()); }
void VSocialLogic::On(SocialConfirmLogInAppleSignIn& e) { OnConfirm(e.confirmUse, *VSocialManagerApple::Instance()); }
void VSocialLogic::On(SocialConfirmLogInAndroidChannel& e) {
    OnConfirm(e.confirmUse, *VSocialManagerChannel::Instance());
}

void VSocialLogic::OnConfirm(bool confirmUse, VSocialManagerBase& manager) {
    if (confirmUse) {
        ApplyUserInfo();
        OfferFirstBindReward();
    } else {
        manager.LogOut();
        socialInfoToConfirm.reset();
    }
}

// ---- leaving the account ----

void VSocialLogic::On(LogOutToGuestAccount&) {
    List<Ref<VSocialManagerBase>> signedIn;
    if (VSocialManagerSMS::IsLoggedIn()) signedIn.push_back(VSocialManagerSMS::Instance());
    if (VSocialManagerApple::IsLoggedIn()) signedIn.push_back(VSocialManagerApple::Instance());
    if (VSocialManagerChannel::IsLoggedIn()) signedIn.push_back(VSocialManagerChannel::Instance());
    LeaveAccount(OwnerOfRecord());
    for (auto& manager : signedIn) manager->LogOut();
    VUserDataLogic::TakeUpRecord(VUserDataLogic::Guest, *Own<VUserData>::Make());
    Send<StartLogin>();
}

std::string VSocialLogic::OwnerOfRecord() {
    return IsLoggedIn() ? VUserData::Current()->GetUserId() : VUserDataLogic::Guest;
}

// The save goes before the token does: wherever the game is killed, no token lies beside the save of another account.
void VSocialLogic::LeaveAccount(const std::string& owner) {
    VGameRuntime::GetLogic<VUserDataLogic>()->GiveUpRecord(owner);
    VGameNetwork::EndSession();
    VGameRuntime::SetLoggedIn(false);
    socialInfo = {};
    socialInfoToConfirm.emplace();
    _SaveCacheInfo();
}

// ---- the way that was taken last ----

void VSocialLogic::CleanLastLoginStatus() {
    for (const char* key : {KEY_IS_LAST_LOGIN_MOBILE, KEY_IS_LAST_LOGIN_APPLE, KEY_IS_LAST_LOGIN_CHANNEL})
        if (Preferences.Has(key)) Preferences.SetInt(key, 0);
}

void VSocialLogic::ChangeLastLoginStatus() {
    CleanLastLoginStatus();
    if (VSocialManagerSMS::IsLoggedIn()) Preferences.SetInt(KEY_IS_LAST_LOGIN_MOBILE, 1);
    if (VSocialManagerApple::IsLoggedIn()) Preferences.SetInt(KEY_IS_LAST_LOGIN_APPLE, 1);
    if (VSocialManagerChannel::IsLoggedIn()) Preferences.SetInt(KEY_IS_LAST_LOGIN_CHANNEL, 1);
}

void VSocialLogic::On(CheckLastLoginState& e) {
    e.callBack(Preferences.GetInt(KEY_IS_LAST_LOGIN_APPLE) == 1, Preferences.GetInt(KEY_IS_LAST_LOGIN_MOBILE) == 1,
               Preferences.GetInt(KEY_IS_LAST_LOGIN_CHANNEL) == 1);
}

// ---- what invites a player to bind, and what rewards him ----

Ref<VGameDialogBase> VSocialLogic::PopBindGuide() {
    auto user = VUserData::Current();
    if (user->HasBoundSocial || IsLoggedIn() || Preferences.GetInt(KEY_FB_GUIDE) >= 1 ||
        user->GetLevel() < VGameRuntime::GameConfig()->FbLoginGuide)
        return nullptr;
    Preferences.SetInt(KEY_FB_GUIDE, 1);
    return VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_FB_Guide_Dialog");
}

Ref<VGameDialogBase> VSocialLogic::OfferFirstBindReward() {
    if (VUserData::Current()->HasBoundSocial) return nullptr;
    auto dialog = VUIManager::PushDialogIfNotExist<VFacebookRewardDialog>("Main_Get_Reward_Dialog");
    if (dialog) dialog->Init();
    return dialog;
}
