// A switch to another account takes some frames and a login. What comes meanwhile, or cuts it short, costs nobody his
// game.
#include "engine/io/Files.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/VGameRuntime.h"
#include "tests/Looks.h"
#include "tests/game/account/Logins.h"

struct UnfinishedSwitch : Logins {};

TEST_F(UnfinishedSwitch, AKillInTheMiddleOfASwitchLosesNothingThatHasStayedHere) {
    EarlierRun([] { StartAndBind(3); });
    EarlierRun([] {
        SwitchServer(false);
        StartSettled();
        PlayTo(6);
        LogOut();
    });
    EarlierRun([] {
        StartSettled();
        VEventManager::Instance()->Listen<SocialProps::IsLoggedIn>([](auto& e) {
            if (e.isLoggedIn) KillNow();
        });
        SwitchTo(Number);
    });
    StartSettled();
    EXPECT_TRUE(VSocialManagerSMS::IsLoggedIn());
    ExpectInStep(first, 6);
}

namespace {
struct EarnsInEachFrame : VComponentBase {
    void Frame() override {
        auto player = VUserData::Current();
        if (player->GetUserId() != Logins::first) return;
        player->ModifyCoins(1, true);
        coins = player->GetCoins();
    }
    int64_t coins = 0;
};
}  // namespace

TEST_F(UnfinishedSwitch, WhatComesInTheFrameOfASwitchIsStillHis) {
    EarlierRun([] { StartAndBind(3); });
    StartSettled();
    RefuseSessions();
    PlayTo(4);
    ASSERT_EQ(Stage(), LoginStage::Refused);
    Network().tamper = {};
    auto earner = Add<EarnsInEachFrame>();
    earner->object->SurviveScenes();
    SwitchTo(standin::Server::ReadyMobile);
    const int64_t earned = earner->coins;
    Destroy(earner->object);
    SwitchTo(Number);
    ExpectInStep(first, 4);
    EXPECT_EQ(Player().GetCoins(), earned);
}

TEST_F(UnfinishedSwitch, WhatIsPlayedBeforeALateLoginAfterASwitchStays) {
    StartSettled();
    HoldLogins(true);
    SwitchTo(standin::Server::ReadyMobile);
    PlayTo(8);
    HoldLogins(false);
    Settle();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(OwnerOf(standin::Server::ReadyMobile), 8);
}

// A guest at level 3 switches to the ready account, at level 6.
struct CutShort {
    std::optional<int> framesAfterHisYes;  // none: he has not agreed yet
    bool losesServer;                      // else the game is killed
};
struct BrokenSwitch : Logins, testing::WithParamInterface<CutShort> {};

TEST_P(BrokenSwitch, LeavesTheNextStartSound) {
    auto [framesAfterHisYes, losesServer] = GetParam();
    EarlierRun([=] {
        StartSettled();
        PlayTo(3);
        SignIn(standin::Server::ReadyMobile);
        if (framesAfterHisYes) Press(confirmation, "OnConfirm");
        for (int frame = 0; frame < framesAfterHisYes.value_or(0); ++frame) World::Frame();
        if (!losesServer) return;
        SwitchServer(false);
        Settle();
    });
    StartSettled();
    const bool hasSwitched = framesAfterHisYes.has_value();
    EXPECT_EQ(VSocialManagerSMS::IsLoggedIn(), hasSwitched);
    EXPECT_FALSE(VGameRuntime::IsOffline());
    EXPECT_EQ(Player().GetUserId(), hasSwitched ? second : first);
    EXPECT_EQ(Player().GetLevel(), hasSwitched ? 6 : 3);
    EXPECT_EQ(LevelOnServer(first), 3);
    EXPECT_EQ(LevelOnServer(second), 6);
}
INSTANTIATE_TEST_SUITE_P(, BrokenSwitch,
                         testing::Values(CutShort{std::nullopt, false}, CutShort{0, false}, CutShort{0, true},
                                         CutShort{2, false}, CutShort{2, true}));

// A switch removes the save, clears the token, stores the other account's, and only then writes that one's save.
struct KilledBetweenTwoWrites : UnfinishedSwitch, testing::WithParamInterface<std::string> {};

TEST_P(KilledBetweenTwoWrites, TheTokenOnTheDiskDecidesAndNoSaveIsMixedUp) {
    const std::string tokensAccount = GetParam();
    EarlierRun([&] {
        StartSettled();
        PlayTo(3);
        SignIn(standin::Server::ReadyMobile);
        Files::Delete(dataFolder + "/userDatadevice");
        Secrets.SetString("social.sessionToken",
                          tokensAccount.empty() ? "" : Server().accounts.NewToken(tokensAccount));
        Secrets.SaveForGood();
    });
    StartSettled();
    const bool hasSwitched = tokensAccount == second;
    ExpectInStep(hasSwitched ? second : first, hasSwitched ? 6 : 3);
    EXPECT_EQ(LevelOnServer(first), 3);
    EXPECT_EQ(LevelOnServer(second), 6);
}
INSTANTIATE_TEST_SUITE_P(, KilledBetweenTwoWrites, testing::Values(Logins::first, "", Logins::second));

TEST_F(UnfinishedSwitch, ASwitchToAnAccountWithoutASaveBeginsAnew) {
    std::string empty = Server().accounts.Create(std::string("mobile:") + Number);
    EarlierRun([] {  // its login never comes through
        StartSettled();
        PlayTo(3);
        SignIn(Number);
        Press(confirmation, "OnConfirm");
    });
    StartSettled();
    EXPECT_FALSE(VSocialManagerSMS::IsLoggedIn());
    ExpectInStep(second, 3);

    SwitchTo(Number);
    ExpectInStep(empty, 1);
    EXPECT_TRUE(VSocialManagerSMS::IsLoggedIn());
    EXPECT_EQ(LevelOnServer(second), 3);
}

TEST_F(UnfinishedSwitch, ASwitchWhoseLoginIsRefusedLeavesTheGuestWhoHeWas) {
    Server().accounts.Create(std::string("mobile:") + Number);
    SkipOpening();
    StartSettled();
    PlayTo(3);
    SignIn(Number);
    RefuseCodesAtLogins();
    HoldLogins(true);
    Press(confirmation, "OnConfirm");
    World::Run(1);
    CloseAll();
    PlayTo(2);  // he has begun anew meanwhile
    HoldLogins(false);
    Settle();
    EXPECT_TRUE(IsShown("登录失败，请稍后再试"));
    CloseAll();
    EXPECT_TRUE(RunUntil([] { return Stage() == LoginStage::Online; }));
    EXPECT_FALSE(VSocialManagerSMS::IsLoggedIn());
    ExpectInStep(second, 3);
    SignIn("19900000009");
    Settle();
    LogOut();
    EXPECT_EQ(Player().GetLevel(), 1) << "a copy of his game has stayed";
}

TEST_F(UnfinishedSwitch, ASwitchWhoseLoginNeverCameGivesTheGuestAllOfHisGameBackAndKeepsNoCopy) {
    Server().accounts.Create(std::string("mobile:") + Number);
    EarlierRun([] {
        SkipOpening();
        StartSettled();
        PlayTo(3);
        SignIn(Number);
        Network().holds = [](const WebRequest&) { return true; };
        Send(GameEvents::FinishM3Level::Create(4));
        Press(confirmation, "OnConfirm");
        World::Run(1);
    });
    SkipOpening();
    StartSettled();
    ExpectInStep(second, 5);
    SignIn("19900000009");
    Settle();
    LogOut();
    EXPECT_EQ(Player().GetLevel(), 1);
}
