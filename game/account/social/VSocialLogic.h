// Binds a sign-in to the account, switches to the account that already has it, and logs out.
#pragma once
#include "game/account/social/VSocialLogicBase.h"

class VGameDialogBase;
class VSocialManagerBase;
struct AccountOfSignIn;
struct SignIn;

class VSocialLogic : public VSocialLogicBase {
public:
    static constexpr const char* KEY_FB_GUIDE = "HAS_POPUP_FB_GUIDE";
    static constexpr const char* KEY_IS_LAST_LOGIN_APPLE = "is_last_login_apple";
    static constexpr const char* KEY_IS_LAST_LOGIN_MOBILE = "is_last_login_mobile";
    static constexpr const char* KEY_IS_LAST_LOGIN_CHANNEL = "is_last_login_channel";
    static constexpr const char* SLOT_OF_BINDING = "none";  // of a confirmed sign-in that has replaced no account
    static constexpr float APPLE_SIGN_SUPPORT_MIN_IOS_VERSION = 13;

    // ---- VSocialLogicBinding.cpp ----
    void DoBindSMS(const std::string& fromWhere, const std::string& mobile, const std::string& code);
    void DoBindAppleSignIn(const std::string& fromWhere, const std::string& appleUid, const std::string& appleToken);
    void DoBindAndroidChannel(const std::string& fromWhere, const std::string& channelUid,
                              const std::string& channelToken);

    void EndFailedSwitch();  // the login that a switch of accounts began has failed

    static std::string OwnerOfRecord();  // the name under which this player's record is kept for his return

private:
    // ---- the identity, VSocialLogic.cpp ----
    void registerEvents() override;
    ON(GameEvents::AcquireSessionToken, e);
    ON(GameEvents::ApplySocialInfoSessionToken, e);
    ON(GameEvents::ApplySocialInfoSMS, e);
    ON(GameEvents::ApplySocialInfoAppleSignIn, e);
    ON(GameEvents::ApplySocialInfoChannel, e);
    ON(GameEvents::SocialConfirmLogInSMS, e);
    ON(GameEvents::SocialConfirmLogInAppleSignIn, e);
    ON(GameEvents::SocialConfirmLogInAndroidChannel, e);
    void OnConfirm(bool confirmUse, VSocialManagerBase& manager);

    ON(GameEvents::LogOutToGuestAccount);
    void LeaveAccount(const std::string& owner);  // the caller replaces the record next

    ON(GameEvents::CheckLastLoginState, e);
    static void ChangeLastLoginStatus();
    static void CleanLastLoginStatus();

    static Ref<VGameDialogBase> PopBindGuide();
    static Ref<VGameDialogBase> OfferFirstBindReward();

    // ---- VSocialLogicBinding.cpp ----
    ON(GameEvents::SocialManualRequestCodeSMS, e);
    ON(GameEvents::SocialManualVerifyCodeSMS, e);
    ON(GameEvents::SocialManualBindAppleSignIn);
    ON(GameEvents::SocialManualBindChannel);
    Routine BindInNewSession(std::string mobile, std::string code);  // for whom the server knows without a number
    void RenewSession(const std::string& mobile, const std::string& code);
    bool IsStillHis(const std::string& mobile, const AccountOfSignIn& account) const;
    void GoOnWith(const SignIn& signIn, const std::string& sessionToken);
    void OnAppleSignIn(const Json& data);
    void Bind(const SignIn& signIn);
    void OnBindReply(const SignIn& signIn, bool ok, const Json& reply);
    void OfferSwitch(const SignIn& signIn, const AccountOfSignIn& account);
    void SwitchAccount(const SignIn& signIn, const AccountOfSignIn& account);

    struct {
        VSocial::UserInfo identity;
        std::string player, ownerOfRecord;
    } _beforeSwitch;
};
