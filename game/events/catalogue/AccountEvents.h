#pragma once
#include "game/account/AccountTypes.h"
#include "game/events/VGameEvent.h"
#include "game/network/NetworkTypes.h"
#include "game/playerdata/PlayerTypes.h"

class VUserData;
namespace VSocial {
class UserInfo;
}

namespace SocialProps {
EVENT(IsLoggedIn) {
    bool isLoggedIn{};
    CREATE(isLoggedIn);
};
EVENT(UserInfo) {
    Ptr<VSocial::UserInfo> info;
    CREATE(info);
};
}  // namespace SocialProps

namespace GameEvents {
EVENT(AcquireSessionToken) {
    Callback<bool, std::string> callback;  // whether there is one, and the token
    CREATE(callback);
    UNHEARD(callback(false, {}));
};
EVENT(ApplySocialInfoAppleSignIn) {
    std::string appleUid, appleToken, token;
    CREATE(appleUid, appleToken, token);
};
EVENT(ApplySocialInfoChannel) {
    std::string channelUid, channelToken, token;
    CREATE(channelUid, channelToken, token);
};
EVENT(ApplySocialInfoSMS) {
    std::string mobile, token;
    CREATE(mobile, token);
};
EVENT(ApplySocialInfoSessionToken) {
    std::string token;
    CREATE(token);
};
// Whether the store is reviewing this version.
EVENT(AuditInfoReceived) {
    bool enable{};
    CREATE(enable);
};
EVENT(CertificateSetRealNameSuccess){};
EVENT(CertificationChangeRealNameInfo) {
    std::string userName, idNum;
    DateTime birthdayTime;
    std::string slot;
    Callback<bool> callBack;
    CREATE(userName, idNum, birthdayTime, slot, callBack);
    UNHEARD(callBack(false));
};
EVENT(CertificationDataChange){};
EVENT(CertificationLogOut){};
EVENT(CertificationShowRealNameDialog) {
    bool isTopUi{};
    std::string slot;
    CREATE(isTopUi, slot);
};
// May this player pay that much? Minors have limits.
EVENT(CertificationVerifyPurchase) {
    Callback<std::string> callback;  // what forbids it; empty when nothing does
    Row<VTableIapStore::Entry> iapEntry;
    CREATE(iapEntry, callback);
    UNHEARD(callback("cannot buy"));
};
EVENT(CheckLastLoginState) {
    Callback<bool, bool, bool> callBack;  // the last login was by Apple, mobile, channel
    CREATE(callBack);
    UNHEARD(callBack(false, false, false));
};
EVENT(DeviceHasSocialAccountConnected){};
EVENT(FromLogoutLoginDialogClose){};
EVENT(GDPRAgreed){};  // neither sent nor heard yet
EVENT(GetLoginStatus) {
    Callback<VLoginState> callback;
    CREATE(callback);
    UNHEARD(callback({}));
};
EVENT(HasUserBoundAnySocial) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(LogOutToGuestAccount){};
// Gets a token, without which the server does nothing in the player's name.
EVENT(LoginEnsureToken) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(LoginFinished){};  // most features begin here
EVENT(ServerConfigUpdated) {
    JsonValue config;
    CREATE(config);
};
EVENT(ServerUserDataGot) {
    bool isSuccess{};
    JsonValue jsonFile;
    CREATE(isSuccess, jsonFile);
};
EVENT(SessionTokenInvalid) {
    std::string reason;
    CREATE(reason);
};
// The next login is one to another account.
EVENT(SetSwitchAccountFlag) {
    bool val{};
    CREATE(val);
};
EVENT(ShowLoginSelectDialog){};
EVENT(ShowLoginWaySelectDialog){};
EVENT(ShowMainLoginDialog) {
    VLoginOpenScene OpenScene{};
    CREATE(OpenScene);
};
EVENT(ShowMobileLoginDialog){};
EVENT(ShowMobileLoginDialogOnTop){};
EVENT(ShowPlayerCardDialog){};
EVENT(SocialConfirmLogInAndroidChannel) {
    bool confirmUse{};
    std::string slot;
    CREATE(confirmUse, slot);
};
EVENT(SocialConfirmLogInAppleSignIn) {
    bool confirmUse{};
    std::string slot;
    CREATE(confirmUse, slot);
};
EVENT(SocialConfirmLogInSMS) {
    bool confirmUse{};
    std::string slot;
    ServerErrCode errorCode{};
    CREATE(confirmUse, slot, errorCode);
};
EVENT(SocialLogoutApple){};
EVENT(SocialLogoutChannel){};
EVENT(SocialLogoutSMS){};
EVENT(SocialManualBindAppleSignIn){};
EVENT(SocialManualBindChannel) {
    VChannelType channelType{};
    CREATE(channelType);
};
EVENT(SocialManualRequestCodeSMS) {
    std::string mobile;
    Callback<bool> callback;
    CREATE(mobile, callback);
    UNHEARD(callback(false));
};
EVENT(SocialManualVerifyCodeSMS) {
    std::string mobile, code;
    CREATE(mobile, code);
};
// Logs in with the stored session.
EVENT(StartLogin) {
    std::string facebookId, clientId;
    MAKER CreateWithCustomIds(std::string clientId, std::string facebookId) { return FILL(clientId, facebookId); }
};
EVENT(StartLoginAfterSwitchAccount) {
    bool acquired{};
    std::string sessionToken;
    CREATE(acquired, sessionToken);
};
EVENT(StartLoginAfterSwitchAccountByApple) {
    std::string appleToken;
    CREATE(appleToken);
};
EVENT(StartLoginAfterSwitchAccountByChannel) {
    std::string channelUid, channelToken;
    CREATE(channelUid, channelToken);
};
EVENT(StartLoginAfterSwitchAccountBySMS) {
    std::string mobile, code;
    CREATE(mobile, code);
};
// Neither sent nor heard yet.
EVENT(UpdateFacebookInfo) {
    Ptr<VSocial::UserInfo> info;
    CREATE(info);
};
// The login is over, and until the next one the player's record stays.
EVENT(UserDataStableFromServer) {
    bool success{};
    CREATE(success);
};
// It is decided which of two saves holds.
EVENT(UserLoadRemote) {
    VRecordMergeResult userChoice{};
    bool isConflict{};
    CREATE(userChoice, isConflict);
};
EVENT(UserProfileChosen){};
// The player has to choose between two saves.
EVENT(UserProfilesMergeConflict) {
    Ref<VUserData> localData, serverData;
    CREATE(localData, serverData);
};
}  // namespace GameEvents
