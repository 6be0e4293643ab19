#include "game/account/dialogs/VMainPlayerCard2Dialog.h"

#include "game/account/Masked.h"
#include "game/account/VChannelInfo.h"
#include "game/account/VChannelProcessHelper.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/events/Ask.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPlayerCard2Dialog, "Main_Player_Card_2_Ios_Dialog");
TYPE_NAME(VMainPlayerCard2Dialog, "Main_Player_Card_Android_2_Dialog");

using namespace GameEvents;

static void show(const Ref<SceneObject>& optional, bool isShown) {
    if (optional) optional->SetActive(isShown);
}

static void write(const Ref<Text>& optional, const char* text, const std::string& argument = {}) {
    if (optional) VLocalizeLabel::SetText(optional, text, argument);
}

void VMainPlayerCard2Dialog::Start() {
    Listen<SocialProps::UserInfo>([this](auto& e) {
        _userInfo = *e.info;
        Init();
    });
}

void VMainPlayerCard2Dialog::On(SocialConfirmLogInAppleSignIn& e) {
    if (e.confirmUse) Send(PromptShowTip::Create("TID_UI_APPLE_LOGIN_SUC_TIPS"));
}

// ---- what it shows ----

void VMainPlayerCard2Dialog::Init() {
    SignIns signIns{Ask<HasUserBoundAnySocial>(), VSocialManagerSMS::IsLoggedIn(), VSocialManagerApple::IsLoggedIn(),
                    VSocialManagerChannel::IsLoggedIn()};
    const std::string& id = VUserData::Current()->GetUserId();
    write(txtPlayerId, id.empty() ? "TID_CODE_GUEST_PLAYER_ID" : "TID_CODE_PLAYER_CARD_MY_NUM", id);
    write(txtLoginRewardNum, "TID_CODE_BIND_REWARD", std::to_string(VGameRuntime::GameConfig()->MobileBindRewardGem));
    if (btnLogout) btnLogout->interactable = signIns.any;
    ShowWays(signIns);
    if (signIns.any) ShowAccounts(signIns);
    if (loginTipText) ShowTip(signIns);
}

// The pictures tell whether he is signed in at all, the buttons in which ways.
void VMainPlayerCard2Dialog::ShowWays(const SignIns& signIns) {
    for (auto& forGuests : {goLoginRewardRoot, imgMobileDisconnect, goSocialDisconnectText, goMobileDisconnectText})
        show(forGuests, !signIns.any);
    for (auto& forOthers : {imgMobileConnect, goSocialConnectText, goMobileConnectText}) show(forOthers, signIns.any);

    bool offersMobile = !VChannelProcessHelper::IsHideMobileLogin();
    show(goMobileConnectStatus, offersMobile);
    show(btnMobileConnect, offersMobile && !signIns.mobile);
    show(btnMobileConnected, offersMobile && signIns.mobile);

    bool offersApple = VSocialManagerApple::IsSupport();
    show(imgAppleDisconnect, offersApple && !signIns.any);
    show(imgAppleConnect, offersApple && signIns.any);
    show(btnAppleConnect, offersApple && !signIns.apple);
    show(btnAppleConnected, offersApple && signIns.apple);

    bool offersOppo = VSocialManagerChannel::IsSupportForChannel(VChannelType::Oppo);
    show(imgOppoDisconnect, offersOppo && !signIns.any);
    show(imgOppoConnect, offersOppo && signIns.any);
    show(btnOppoConnect, offersOppo && !signIns.channel);
    show(btnOppoConnected, offersOppo && signIns.channel);
}

void VMainPlayerCard2Dialog::ShowAccounts(const SignIns& signIns) {
    // Whichever account is missing, it is written with the phone's text.
    auto account = [](const Ref<Text>& label, bool isSignedIn, const char* text, const std::string& who) {
        write(label, isSignedIn ? text : "TID_CODE_MY_PHONE_NUM",
              isSignedIn ? who : GameUtils::Localization("TID_CODE_LOGIN_IN_NO"));
    };
    account(txtPlayerMobileNum, signIns.mobile, "TID_CODE_MY_PHONE_NUM", MaskedMobile(_userInfo.mobile));
    // txtPlayerAppleId has the account of the store, whichever that is.
    if (VChannelInfo::ChannelType() == VChannelType::Oppo) {
        account(txtPlayerAppleId, signIns.channel, "TID_CODE_MY_OPPO_NUM", _userInfo.channelUid);
        write(txtPlayerChannelName, "TID_CODE_MY_OPPO");
    } else if (VChannelInfo::ChannelType() == VChannelType::AppStore) {
        account(txtPlayerAppleId, signIns.apple, "TID_CODE_MY_APPLE_NUM", Masked(_userInfo.appleUid, 7, 0));
        write(txtPlayerChannelName, "TID_CODE_MY_APPLE");
    }
}

void VMainPlayerCard2Dialog::ShowTip(const SignIns& signIns) {
    constexpr const char* byWays[] = {"TID_CODE_IOS_NOT_LOGGED_IN_TIPS", "TID_CODE_IOS_LOGGED_IN_TIPS_1",
                                      "TID_CODE_IOS_LOGGED_IN_TIPS_2", "TID_CODE_IOS_LOGGED_IN_TIPS_3"};
    const char* tip = nullptr;
    if (VChannelInfo::ChannelType() == VChannelType::AppStore) tip = byWays[signIns.apple + 2 * signIns.mobile];
    if (VChannelInfo::ChannelType() == VChannelType::Oppo && !signIns.channel) tip = "TID_CODE_OPPO_NOT_LOGGED_IN_TIPS";
    const bool saysSafe = signIns.apple && signIns.mobile;
    if (saysSafe && !VGameNetwork::login.IsOnline()) tip = nullptr;
    loginTipText->object->SetActive(tip);
    if (tip) write(loginTipText, tip);
}

// ---- its buttons ----

void VMainPlayerCard2Dialog::OnClickCopyPlayerId() {
    VPlatformUtils::Instance().SetClipboard(VUserData::Current()->GetUserId());
    Delay(0.5, [] { GameUtils::Prompt("TID_UI_PLAYERID_COPY_TIPS"); });
}

void VMainPlayerCard2Dialog::OnClickMobileConnect() {
    if (!VSocialManagerSMS::IsLoggedIn()) Send<ShowMobileLoginDialog>();
}

void VMainPlayerCard2Dialog::OnClickAppleConnect() {
    if (VSocialManagerApple::IsLoggedIn()) return Log::Info("LoginProcedure >> signed in with Apple already");
    Send<SocialManualBindAppleSignIn>();
}

void VMainPlayerCard2Dialog::OnClickOppoConnect() {
    if (VSocialManagerChannel::IsSupportForChannel(VChannelType::Oppo) && VSocialManagerChannel::IsLoggedIn()) return;
    Send(SocialManualBindChannel::Create(VChannelType::Oppo));
}
