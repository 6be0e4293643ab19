#include "engine/data/Json.h"
#include "game/account/VChannelInfo.h"
#include "game/account/VChannelProcessHelper.h"
#include "game/account/certification/VCertificationData.h"
#include "game/account/channel/VMainChannelAuditLoginFail.h"
#include "game/account/dialogs/VMainMobileCodeGetDialog.h"
#include "game/account/social/VSocialLogic.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/VPopEvent.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
constexpr const char *codeDialog = "Main_Mobile_Code_Get_Dialog", *message = "Common_Message_text_Dialog";

void look(const char* shot) {
    World::Run(1);
    ExpectUsable(VUIManager::GetTop());
    Shot(shot);
}

struct Channels : LivePlayer {
    // The channel's own login fails as often as it is asked for.
    void FailLogins() {
        Device().functions["startLogin"] = [this](auto&) {
            ++logins;
            standin::Device::Later(Device().channelListener, "onLoginFinished",
                                   {static_cast<int>(VPayResult::LOGIN_FAIL), ""});
            return NativeValue();
        };
        VGameRuntime::server.AndroidAudit = true;
        VGameRuntime::server.AndroidAuditVersion = VGameConfig::NativeVersion;
    }
    int logins = 0;
};

struct SigningIn : Accounts {
    SigningIn() { SkipOpening(); }
    static void ExpectMessage(const std::string& text) {
        World::Run(1);
        EXPECT_TRUE(IsShown(text)) << text;
        VUIManager::PopDialog(message);
        World::Run(1);
    }
};
}  // namespace

TEST_F(Channels, WhatFollowsFromTheirNames) {
    const std::pair<const char*, const char*> cases[] = {
        {"oppo", "Oppo: Oppo"},
        {"AppStore", "AppStore: Ios adverts mobile offline"},
        {"Game4399", "Game4399: Weixin,Alipay official adverts mobile offline"},
        {"TapTap", "TapTap: Weixin,Alipay official adverts mobile"},
        {"HuaWei", "HuaWei: HMS"},
        {"somebody", "Official: Weixin,Alipay official adverts mobile"},
        {"99", "Official: Weixin,Alipay official adverts mobile"},
    };
    for (auto [name, facts] : cases) {
        Device().channel = name;
        EXPECT_EQ(VChannelInfo::GetChannelName() + ": " + Join(VChannelInfo::StoreNames(), ",") +
                      (VChannelInfo::IsOfficial() ? " official" : "") + (VChannelInfo::HaveAds() ? " adverts" : "") +
                      (VChannelInfo::IsHideMobileLogin() ? "" : " mobile") +
                      (VChannelInfo::IsOfflineOpenCertificate() ? " offline" : ""),
                  facts);
    }
}

TEST_F(Channels, AForcedLoginRepeatsOnlyWhileTheStoreReviews) {
    Device().channel = "XiaoMi";
    FailLogins();
    VChannelProcessHelper::OnUserDataStableFromServer(false);
    World::Run(0.2);
    EXPECT_GT(logins, 2);
    VGameRuntime::server.AndroidAudit = false;
    World::Run(0.2);
    logins = 0;
    VChannelProcessHelper::OnUserDataStableFromServer(true);
    World::Run(0.2);
    EXPECT_EQ(logins, 0);
}

TEST_F(Channels, OneLetsThePlayerRetryOrQuitAndCertifiesHimItself) {
    Device().channel = "HuaWei";
    FailLogins();
    Hear<GameEvents::GameQuit>("quit");
    VChannelProcessHelper::OnUserDataStableFromServer(true);
    for (auto* button : {"重新登录", "退出游戏"}) {
        World::Run(2);
        Shot("channel-login");
        ExpectUsable(World::Find<VMainChannelAuditLoginFail>());
        TapOn(button);
    }
    World::Run(2);
    EXPECT_EQ(logins, 2);
    EXPECT_EQ(Heard(), "quit");

    EXPECT_FALSE(user->CertificationData->Certificated());
    Device().channelListener->Answer(
        "onGameServiceCallBack", {static_cast<int>(VPayResult::GAME_PLAYER_ISADULT), R"({"playerIsAdult":" True"})"});
    World::Frame();
    EXPECT_TRUE(user->CertificationData->Certificated() && user->CertificationData->IsAdult());
}

TEST_F(Channels, LongNamesAreShortened) {
    EXPECT_EQ(VSocial::UserInfo{.originalName = "一二三四五六七八九十一二三四"}.name(), "一二三四五六七八九十一二三四");
    EXPECT_EQ(VSocial::UserInfo{.originalName = "一二三四五六七八九十一二三四五"}.name(),
              "一二三四五六七八九十一二...");
}

TEST_F(SigningIn, TheSmallDialogsOfTheAccountCanBeUsed) {
    StartSettled();
    const int depth = VUIManager::GetDialogDepth();
    for (auto* name : {"Main_Player_Card_Notice_Dialog", "Main_FB_Guide_Dialog", "Main_Mobile_Apple_Login_Dialog",
                       "Main_No_Internet_Connect_Dialog", "Main_Real_Name_Dialog", "Main_Player_Card_2_Ios_Dialog"}) {
        VUIManager::PushDialog<VGameDialogBase>(name);
        look(name);
        VUIManager::OnBackKey();
        World::Run(1);
        EXPECT_EQ(VUIManager::GetDialogDepth(), depth) << name;
    }
}

TEST_F(SigningIn, ByMobileFromTheCardToTheReward) {
    StartSettled();
    Send<GameEvents::ShowPlayerCardDialog>();
    look("card");
    Press("Main_Player_Card_Dialog", "OnClickMobileLogin");
    look("code");
    auto dialog = VUIManager::GetTop().as<VMainMobileCodeGetDialog>();
    for (auto* slip : {"29900000001", "1990000000"}) {
        dialog->compInputPhone->Set(slip);
        Press(codeDialog, "OnClickGetCode");
        ExpectMessage("请输入正确的手机号");
    }
    dialog->compInputPhone->Set(Number);
    Press(codeDialog, "OnClickGetCode");
    look("code-sent");
    EXPECT_FALSE(::Press(dialog->object, "OnClickGetCode"));
    World::Run(30);
    EXPECT_TRUE(IsShown("获取验证码"));

    dialog->compInputCode->Set("4321");
    Press(codeDialog, "OnClickLogin");
    ExpectMessage("验证码错误");
    dialog->compInputCode->Set("1234");
    SwitchServer(false);
    Press(codeDialog, "OnClickLogin");
    ExpectMessage("登录失败，请稍后再试");
    EXPECT_FALSE(VSocialLogic::IsLoggedIn());

    SwitchServer(true);
    dialog->compInputPhone->Set("19900000002");  // the code was asked for the other
    Press(codeDialog, "OnClickLogin");
    look("bind-reward");
    EXPECT_EQ(OwnerOf(Number), Player().GetUserId());
    int64_t gems = Player().GetGems();
    auto reward = VUIManager::GetTop();
    reward->OnClose();
    reward->OnClose();
    Settle();
    EXPECT_EQ(Player().GetGems(), gems + VGameRuntime::GameConfig()->MobileBindRewardGem);

    Send<GameEvents::ShowPlayerCardDialog>();
    look("card-bound");
    EXPECT_TRUE(IsShown("手机：199****0001"));
}

TEST_F(SigningIn, ACodeThatWasAskedForUnderAWrongDateKeepsNobodyWaiting) {
    StartSettled();
    using Dialog = VMainMobileCodeGetDialog;
    Preferences.SetInt(Dialog::KeyLastGetCodeTime, (StableTime::Now() + 3 * 24 * 3600).Number());
    Send<GameEvents::ShowMobileLoginDialog>();
    World::Run(1);
    VUIManager::GetTop().as<Dialog>()->compInputPhone->Set(Number);
    Press(codeDialog, "OnClickGetCode");
    World::Run(1);
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_CODE_MOBILE_CHECK_DESC", Number))) << "it is on its way";
}

TEST_F(SigningIn, ByTheChannelAndOutAgain) {
    constexpr const char* card = "Main_Player_Card_Android_2_Dialog";
    Device().channel = "Oppo";
    Device().functions["login"] = [](auto&) {
        standin::Device::Later(
            Device().channelListener, "onLoginFinished",
            {static_cast<int>(VPayResult::LOGIN_SUCCESS), R"({"loginToken":"channel-secret","channelUserId":"u7"})"});
        return NativeValue();
    };
    StartSettled();
    PlayTo(3);
    std::string account = Player().GetUserId();
    Send<GameEvents::ShowPlayerCardDialog>();
    look("card-2");
    EXPECT_FALSE(::Press(VUIManager::GetTop()->object, "OnClickLogout"));
    Press(card, "OnClickCopyPlayerId");
    EXPECT_EQ(Device().clipboard, account);
    Press(card, "OnClickOppoConnect");
    World::Run(1);
    Press("Main_Get_Reward_Dialog", "OnOK");
    Settle();
    look("card-2-bound");
    EXPECT_TRUE(IsShown("渠道账号：u7"));

    Press(card, "OnClickLogout");
    World::Run(1);
    Press(message, "OnSecondButton");
    World::Run(5);
    EXPECT_FALSE(VSocialManagerChannel::IsLoggedIn());
    EXPECT_EQ(Player().GetLevel(), 1);
    EXPECT_TRUE(IsShown("已绑定渠道账号"));
    ExpectUsable(VUIManager::FindLoadingUI());
    Press("Main_Login_Dialog", "OnClickOppoLogin");
    look("switch");
    Press("Main_Data_Confirm_Dialog", "OnConfirm");
    Settle();
    ExpectInStep(account, 3);
    EXPECT_TRUE(VSocialManagerChannel::IsLoggedIn());
    EXPECT_FALSE(IsOpen("Main_Login_Dialog"));
    EXPECT_FALSE(Log::Has("channel-secret"));
}

TEST_F(SigningIn, WhoIsKnownByHisChannelTakesHisGameToANumberAlsoAfterAnEndedSession) {
    Device().channel = "Oppo";
    StartSettled();
    PlayTo(3);
    const std::string account = Player().GetUserId();
    VGameRuntime::GetLogic<VSocialLogic>()->DoBindAndroidChannel(VSocialLogic::SLOT_OF_BINDING, "u7", "channel-secret");
    Settle();
    ASSERT_TRUE(VSocialManagerChannel::IsLoggedIn());
    EndSession();
    SignIn(Number);
    Settle();
    ExpectInStep(account, 3);
    EXPECT_EQ(OwnerOf(Number), account);
}

TEST_F(SigningIn, WhoIsKnownByHisChannelStaysSoWhenTheLoginOfASwitchIsRefused) {
    Device().channel = "Oppo";
    Server().accounts.Create(std::string("mobile:") + Number);
    StartSettled();
    PlayTo(3);
    const std::string account = Player().GetUserId();
    VGameRuntime::GetLogic<VSocialLogic>()->DoBindAndroidChannel(VSocialLogic::SLOT_OF_BINDING, "u7", "channel-secret");
    Settle();
    SignIn(Number);
    RefuseCodesAtLogins();
    Press("Main_Data_Confirm_Dialog", "OnConfirm");
    Settle();
    EXPECT_TRUE(IsShown("登录失败，请稍后再试"));
    CloseAll();
    EXPECT_TRUE(RunUntil([] { return VGameNetwork::login.IsOnline(); }));
    EXPECT_TRUE(VSocialManagerChannel::IsLoggedIn());
    ExpectInStep(account, 3);
}

// The phone's own sign-in refuses on this platform: the procedure begins with what it would have answered.
TEST_F(SigningIn, ByAppleAndBackToItsAccount) {
    auto bind = [] {
        VGameRuntime::GetLogic<VSocialLogic>()->DoBindAppleSignIn(VSocialLogic::SLOT_OF_BINDING, "apple-user",
                                                                  "apple-secret");
        World::Run(1);
    };
    StartSettled();
    PlayTo(3);
    std::string account = Player().GetUserId();
    bind();
    Press("Main_Get_Reward_Dialog", "OnOK");
    Settle();
    EXPECT_EQ(Preferences.GetString("social.appleUid"), "apple-user");

    LogOut();
    std::string guest = Player().GetUserId();
    bind();
    Press("Main_Data_Confirm_Dialog", "OnCancel");
    Settle();
    EXPECT_EQ(Player().GetUserId(), guest);
    EXPECT_EQ(Preferences.GetString("social.appleUid"), "");

    bind();
    Press("Main_Data_Confirm_Dialog", "OnConfirm");
    Settle();
    ExpectInStep(account, 3);
    EXPECT_EQ(Secrets.GetString("social.appleToken"), "apple-secret");
    EXPECT_FALSE(Log::Has("apple-secret"));
}

TEST_F(SigningIn, EachInvitationIsOfferedOnceToThoseItConcerns) {
    StartSettled();
    for (auto event : {VPopEvent::fb_guide, VPopEvent::player_card_notice, VPopEvent::first_bind_reward})
        EXPECT_FALSE(Pops(event)) << NameOf(event);

    PlayTo(VGameRuntime::GameConfig()->FbLoginGuide);
    Player().FromJson({{"_dataCreateVersion", 22}});
    for (auto event : {VPopEvent::fb_guide, VPopEvent::player_card_notice}) {
        EXPECT_TRUE(Pops(event)) << NameOf(event);
        EXPECT_FALSE(Pops(event)) << NameOf(event);
    }

    SignIn(Number);
    VUIManager::PopDialog("Main_Get_Reward_Dialog");  // cleared away, and so not collected
    World::Run(1);
    int64_t gems = Player().GetGems();
    EXPECT_TRUE(Pops(VPopEvent::first_bind_reward));
    EXPECT_FALSE(Pops(VPopEvent::first_bind_reward));
    Settle();
    EXPECT_EQ(Player().GetGems(), gems + VGameRuntime::GameConfig()->MobileBindRewardGem);
}

// The other phone was quicker, and its save has come while the gems were offered here.
TEST_F(SigningIn, TheFirstBindingIsRewardedOnce) {
    StartSettled();
    SignIn(Number);
    const int64_t gems = Player().GetGems();
    Player().HasBoundSocial = true;
    Press("Main_Get_Reward_Dialog", "OnOK");
    Settle();
    EXPECT_EQ(Player().GetGems(), gems);
}
