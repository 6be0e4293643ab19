#include "game/account/social/VSocialManagerChannel.h"

#include "game/account/VChannelInfo.h"
#include "game/account/social/IdentityCache.h"
#include "game/platform/PayCN.h"
#include "game/runtime/GameUtils/Data.h"

using VelSDK::PayCN;

void VSocialManagerChannel::Wake() {
    Listen(PayCN::OnLoginFinished, [this](VPayResult code, const std::string& data) { OnLoginFinished(code, data); });
    Listen(PayCN::OnGameServiceCallBack,
           [this](VPayResult code, const std::string& data) { OnGameService(code, data); });
}

bool VSocialManagerChannel::IsSupport() { return VChannelInfo::IsSupportSocial(); }

bool VSocialManagerChannel::IsSupportForChannel(VChannelType channelType) {
    return channelType == VChannelInfo::ChannelType() && IsSupport();
}

bool VSocialManagerChannel::IsLoggedIn() {
    VSocial::UserInfo cached = IdentityCache::Load();
    return !cached.channelUid.empty() && !cached.channelToken.empty() && !cached.sessionToken.empty();
}

void VSocialManagerChannel::LogIn(Answer callback) {
    if (!IsSupport() || !PayCN::IsSupportFunction(VChannelInfo::Function_Login))
        return callback(ActionResult::Fail, {});
    if (_loginCallBack) return;
    _loginCallBack = std::move(callback);
    PayCN::CallFunction(VChannelInfo::Function_Login);
}

void VSocialManagerChannel::OnLoginFinished(VPayResult code, const std::string& data) {
    Answer callback = std::exchange(_loginCallBack, nullptr);
    GameUtils::Texts told = GameUtils::JsonStrToDictionary(data);
    if (code == VPayResult::LOGIN_SUCCESS)
        callback(ActionResult::Success,
                 {{"channelToken", told.Get("loginToken")}, {"channelUserId", told.Get("channelUserId")}});
    if (code == VPayResult::LOGIN_FAIL) callback(ActionResult::Fail, {});
}

void VSocialManagerChannel::GetUserInfo(Answer callback) {
    if (!PayCN::IsSupportFunction(VChannelInfo::Function_Get_User_Info) || !IsLoggedIn())
        return callback(ActionResult::Fail, {});
    if (_getUserInfoCallBack) return;
    _getUserInfoCallBack = std::move(callback);
    VSocial::UserInfo cached = IdentityCache::Load();
    PayCN::CallFunctionMap(VChannelInfo::Function_Get_User_Info,
                           {{"token", cached.channelToken}, {"uid", cached.channelUid}});
}

void VSocialManagerChannel::OnGameService(VPayResult code, const std::string& data) {
    Answer callback = std::exchange(_getUserInfoCallBack, nullptr);
    if (code != VPayResult::GET_USER_INFO) return;
    callback(data.empty() ? ActionResult::Fail : ActionResult::Success, GameUtils::JsonStrToDictionary(data));
}

void VSocialManagerChannel::LogOut() {
    Preferences.SetString(IdentityCache::ChannelUid, "");
    Secrets.SetString(IdentityCache::ChannelToken, "");
    PayCN::LogOut();
    IdentityCache::Flush();
}
