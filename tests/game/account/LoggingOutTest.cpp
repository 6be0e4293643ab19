// Who logs out finds his game when he returns, and the guest after him his own.
#include "engine/io/Files.h"
#include "game/account/certification/VCertificationData.h"
#include "game/account/dialogs/VMainMobileCodeGetDialog.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/account/Logins.h"

struct LoggingOut : Logins {
    static void LogOutToTheLoginScreen() {
        LogOut();
        Send(GameEvents::ShowMainLoginDialog::Create(VLoginOpenScene::FromLogout));
        World::Run(5);
    }
    void PlayElsewhereAfterALogOut() {
        UseDevice("one");
        EarlierRun([] {
            StartAndBind(3);
            LogOut();
        });
        UseDevice("two");
        EarlierRun([] {
            StartSettled();
            SwitchTo(Number);
            PlayTo(5);
        });
        UseDevice("one");
    }
};

TEST_F(LoggingOut, EachAccountKeepsItsOwnSaveThroughLogOutAndReturn) {
    SkipOpening();
    StartAndBind(4);
    EXPECT_TRUE(VSocialManagerSMS::IsLoggedIn());
    EXPECT_FALSE(IsShown("手机登录成功")) << "over the title of the reward, which says so";
    int64_t gems = Player().GetGems();
    Press("Main_Get_Reward_Dialog", "OnOK");
    Settle();
    EXPECT_EQ(Player().GetGems(), gems + VGameRuntime::GameConfig()->MobileBindRewardGem);
    std::string token = Secrets.GetString("social.sessionToken");
    Player().SetAvatarUrl("mine");
    Player().CertificationData->SetCertificationInfo(CertificationState::Certified, "my-pi");
    Send(GameEvents::FinishM3Level::Create(4));  // in the very frame of the log-out
    LogOut();
    EXPECT_FALSE(VSocialManagerSMS::IsLoggedIn());
    EXPECT_EQ(Player().GetAvatarUrl() + Player().CertificationData->Pi().value_or(""), "");
    PlayTo(2);
    ExpectInStep(second, 2);
    EXPECT_EQ(LevelOnServer(first), 5);

    SignIn(Number);
    Press(confirmation, "OnCancel");
    Settle();
    ExpectInStep(second, 2);

    SwitchTo(Number);
    EXPECT_FALSE(IsOpen(choice)) << "the server has all of it";
    ExpectInStep(first, 5);
    EXPECT_TRUE(VSocialManagerSMS::IsLoggedIn());
    EXPECT_FALSE(IsOpen("Main_Get_Reward_Dialog"));
    EXPECT_EQ(LevelOnServer(second), 2);
    LogOut();
    ExpectInStep(second, 2);

    EXPECT_FALSE(Log::Has(token));
    EXPECT_FALSE(Log::Has("\"1234\""));
    Preferences.Save();
    EXPECT_EQ(Files::Read(dataFolder + "/preferences.json")->find(token), std::string::npos);
}

TEST_F(LoggingOut, WhatALogOutCouldNotSendWaitsForItsOwner) {
    EarlierRun([] { StartAndBind(3); });
    SwitchServer(false);
    StartSettled();
    PlayTo(6);
    LogOut();
    EXPECT_EQ(Player().GetLevel(), 1);

    SwitchServer(true);  // both logins are still trying
    World::Run(15);
    ExpectInStep(second, 1);
    EXPECT_EQ(LevelOnServer(first), 3);
    SwitchTo(Number);
    ExpectInStep(first, 6);
}

TEST_F(LoggingOut, WhatALogOutCouldNotSendIsThereForWhoSignsInFromASessionThatHasEnded) {
    EarlierRun([] { StartAndBind(3); });
    SwitchServer(false);
    StartSettled();
    PlayTo(6);
    LogOut();
    SwitchServer(true);
    World::Run(15);
    RefuseSessions();
    PlayTo(2);
    ASSERT_EQ(Stage(), LoginStage::Refused);
    Network().tamper = {};
    SwitchTo(Number);
    ExpectInStep(first, 6);
}

TEST_F(LoggingOut, WhatALogOutCouldNotSendIsComparedWithWhatAnotherPhoneHasPlayed) {
    TwoPhones();
    EarlierRun([] {
        SwitchServer(false);
        StartSettled();
        PlayTo(4);
        LogOut();
    });
    StartSettled();
    SwitchTo(Number);
    Choose(true);
    ExpectInStep(first, 4);
}

TEST_F(LoggingOut, AGuestWhoLogsOutWithoutANetworkFindsHisGame) {
    EarlierRun([] {
        StartSettled();
        PlayTo(4);
        SwitchTo(standin::Server::ReadyMobile);
    });
    SwitchServer(false);
    StartSettled();
    LogOut();
    EXPECT_EQ(Player().GetLevel(), 4);
    SwitchServer(true);
    World::Run(15);
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 4);
}

TEST_F(LoggingOut, WhoReturnsIsNotAskedAboutWhatHeHasPlayedElsewhereSince) {
    PlayElsewhereAfterALogOut();
    StartSettled();
    SwitchTo(Number);
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 5);
}

TEST_F(LoggingOut, WhoReturnsToAPhoneThatHasKeptNoSaveIsNotAskedEither) {
    PlayElsewhereAfterALogOut();
    for (const std::string& name : Files::List(Files::DataFolder()))
        if (name.find(".left-") != name.npos) Files::Delete(Files::DataFolder() + "/" + name);
    StartSettled();
    SwitchTo(Number);
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 5);
}

TEST_F(LoggingOut, AKillAsALogOutBeginsLeavesHimSignedIn) {
    EarlierRun([] { StartAndBind(3); });
    EarlierRun([] {
        StartSettled();
        VGameNetwork::login.Changed += loose([](LoginStage, LoginStage) { KillNow(); });
        LogOut();
    });
    StartSettled();
    ExpectInStep(first, 3);
    EXPECT_TRUE(VSocialManagerSMS::IsLoggedIn());
}

TEST_F(LoggingOut, AKillInTheMiddleOfALogOutTakesNothing) {
    auto leaveAndDie = [](int level, const std::string& owner) {
        SwitchServer(false);
        StartSettled();
        PlayTo(level);
        VGameRuntime::GetLogic<VUserDataLogic>()->GiveUpRecord(owner);
        KillNow();
    };
    EarlierRun([&] { leaveAndDie(4, VUserDataLogic::Guest); });
    EarlierRun([] {
        StartSettled();
        ExpectInStep(first, 4);
        SignIn(Number);
    });
    EarlierRun([&] { leaveAndDie(6, first); });
    StartSettled();
    ExpectInStep(first, 6);
}

TEST_F(LoggingOut, WhatAGuestPlaysFirstAfterALogOutWithoutTheServerIsNotLost) {
    EarlierRun([] {
        SkipOpening();
        StartAndBind(3);
        LogOut();  // the guest has a save now, and has played nothing
        SwitchTo(Number);
        SwitchServer(false);
        LogOut();
        PlayTo(3);
    });
    StartSettled();
    EXPECT_FALSE(IsOpen(choice)) << "the other save is empty";
    ExpectInStep(second, 3);
}

TEST_F(LoggingOut, ThePlayerCardLeadsBackToTheGuest) {
    SkipOpening();
    StartSettled();
    PlayTo(3);
    SignIn(standin::Server::ReadyMobile);
    Shot("switch-question");
    EXPECT_TRUE(IsShown("第3关") && IsShown("第6关"));
    Press(confirmation, "OnConfirm");
    Settle();
    Send<GameEvents::ShowPlayerCardDialog>();
    World::Run(1);
    Shot("player-card");
    EXPECT_TRUE(IsShown("你的进度很安全"));
    ExpectUsable(VUIManager::GetTop());
    TapOn("退出登录");
    World::Run(1);
    Shot("log-out-question");
    TapOn("确定");
    Settle();
    ExpectInStep(first, 3);
}

TEST_F(LoggingOut, WhoLogsOutAndInAgainFindsNothingOfTheGuestsStory) {
    SkipOpening();
    StartAndBind(12);
    Press("Main_Get_Reward_Dialog", "OnOK");
    Settle();
    LogOutToTheLoginScreen();
    ASSERT_TRUE(IsOpen("Main_Story_Type_6_Dialog"));
    Press("Main_Login_Dialog", "OnClickMobileLogin");
    SwitchTo(Number);
    ExpectInStep(first, 12);
    EXPECT_TRUE(IsAtHome());
    EXPECT_FALSE(IsOpen("Main_Story_Type_6_Dialog"));
}

TEST_F(LoggingOut, AfterALogOutASignInThatCannotBeYetSaysSo) {
    SkipOpening();
    StartAndBind(5);
    HoldLogins(true);
    LogOutToTheLoginScreen();
    Press("Main_Login_Dialog", "OnClickMobileLogin");
    World::Run(1);
    auto dialog = VUIManager::GetTop().as<VMainMobileCodeGetDialog>();
    ASSERT_TRUE(dialog);
    dialog->compInputPhone->Set(Number);
    dialog->compInputCode->Set("1234");
    for (const char* button : {"OnClickGetCode", "OnClickLogin"}) {
        Press(dialog->dialogName, button);
        World::Run(0.5);
        Shot(std::string("not-connected-") + button);
        EXPECT_TRUE(IsShown("尚未连接服务器，请稍后再试")) << button;
        World::Run(5);
        EXPECT_FALSE(IsShown("尚未连接服务器，请稍后再试"));
    }
}

TEST_F(LoggingOut, ANewNumberLeadsFromTheLoginScreenIntoTheGame) {
    SkipOpening();
    StartAndBind(5);
    Press("Main_Get_Reward_Dialog", "OnOK");
    Settle();
    LogOutToTheLoginScreen();
    Press("Main_Login_Dialog", "OnClickMobileLogin");
    SignIn("19900000009");
    EXPECT_FALSE(VUIManager::HasLoginUI());
    EXPECT_TRUE(IsOpen("Main_Get_Reward_Dialog"));
}

TEST_F(LoggingOut, TheGuestsLateSaveLeavesHimTheLoginScreen) {
    SkipOpening();
    StartSettled();
    PlayTo(5);
    SwitchTo(standin::Server::ReadyMobile);
    HoldLogins(true);
    LogOutToTheLoginScreen();
    Press("Main_Login_Dialog", "OnClickMobileLogin");
    HoldLogins(false);
    Settle();
    ExpectInStep(first, 5);
    EXPECT_TRUE(IsOpen("Main_Mobile_Code_Get_Dialog"));
    SwitchTo(standin::Server::ReadyMobile);
    EXPECT_EQ(Player().GetLevel(), 6);
    EXPECT_TRUE(IsAtHome());
}
