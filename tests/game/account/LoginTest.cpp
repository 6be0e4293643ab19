#include <filesystem>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/view/CalmFrame.h"
#include "game/account/VAccountManager.h"
#include "game/account/VPrivilegeManager.h"
#include "game/account/certification/VCertificationData.h"
#include "game/account/dialogs/VMainMobileCodeGetDialog.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/modes/LevelResults.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Reported.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shop/Customer.h"

namespace {
constexpr const char *first = "10000001", *second = "10000002";  // the stand-in counts its accounts
constexpr const char *choice = "Main_Data_Change_Dialog", *confirmation = "Main_Data_Confirm_Dialog";

struct Login : Accounts {
    static bool IsAtHome() {
        return (IsOpen("Main_Dialog") || IsOpen("Main_Dialog_Lite")) && !VUIManager::HasLoginUI();
    }
    static void HoldLogins(bool holds) {
        Network().holds = [holds](const WebRequest& request) { return holds && request.url.ends_with("/login"); };
    }
    static void LoseAnswersToSaves() {  // they reach the cloud all the same
        Network().tamper = [](WebRequest& request) {
            if (!request.url.ends_with("/save_file")) return;
            request.status = 0;
            request.answer.clear();
        };
    }
    static LoginStage Stage() { return VGameNetwork::login.Stage(); }
    static void StartAndBind(int level) {
        StartSettled();
        PlayTo(level);
        SignIn(Number);
    }
    static void LogOutToTheLoginScreen() {
        LogOut();
        Send(GameEvents::ShowMainLoginDialog::Create(VLoginOpenScene::FromLogout));
        World::Run(5);
    }

    // Both phones are on one account at level 3; the second has then played on to 5.
    void TwoPhones() {
        UseDevice("one");
        EarlierRun([] { StartAndBind(3); });
        UseDevice("two");
        EarlierRun([] {
            StartSettled();
            SwitchTo(Number);
            ExpectInStep(first, 3);
            PlayTo(5);
        });
        UseDevice("one");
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
    void PlayOfflineTo(int level) {
        EarlierRun([level] {
            SwitchServer(false);
            StartSettled();
            PlayTo(level);
        });
    }
    static void Choose(bool isLocal) {
        ASSERT_TRUE(IsOpen(choice));
        Press(choice, isLocal ? "OnChooseLocal" : "OnChooseServer");
        World::Run(1);
        Press(confirmation, "OnConfirm");
        Settle();
    }
    // The server is slow: he is at home before it has answered.
    static void StartBeforeTheLogin() {
        HoldLogins(true);
        Preferences.SetInt(VUserData::MOVIE_PLAYED_KEY, 1);
        Launch();
        ASSERT_TRUE(RunUntil(IsAtHome));
        Settle();
    }
    void AskAndChoose(const char* button) {
        TwoPhones();
        PlayOfflineTo(4);
        EarlierRun([] {  // he is killed while he thinks
            StartSettled();
            EXPECT_TRUE(IsOpen(choice));
        });
        EarlierRun([button] {
            Reported& reported = Reported::From(Device());
            StartSettled();
            EXPECT_TRUE(VAccountManager::Instance()->IsDataUnstable());
            EXPECT_TRUE(VGameRuntime::IsOffline());
            EXPECT_EQ(LevelOnServer(first), 5);
            VUIManager::OnBackKey();
            Shot("save-choice");
            ExpectUsable(VUIManager::FindDialogByName(choice));
            Press(choice, "OnChooseLocal");
            World::Run(1);
            Press(confirmation, "OnCancel");
            World::Run(1);
            Press(choice, button);
            VUIManager::PushDialog<VGameDialogBase>("Main_No_Internet_Connect_Dialog");  // some news of the home
            World::Run(1);
            EXPECT_EQ(VUIManager::GetTop()->dialogName, confirmation);
            Shot("save-confirm");
            ExpectUsable(VUIManager::FindDialogByName(confirmation));
            Press(confirmation, "OnConfirm");
            Settle();
            EXPECT_FALSE(VAccountManager::Instance()->IsDataUnstable() || VGameRuntime::IsOffline());
            EXPECT_EQ(std::ranges::count(reported.records, "choose_record", &Reported::Record::name), 1);
        });
    }
    static void LeaveAQuestsChest() {
        constexpr int winLevels = 2;
        Send(GameEvents::DailyTaskProgressAdded::Create(winLevels, 5));
        Send(GameEvents::ClaimDailyTaskActivity::Create(winLevels));
        EXPECT_TRUE(Player().dailyTaskData->HasChestUnclaimed());
    }
    static void ReachABoxOfLastWeek() {
        constexpr int levelsPerBox = 3, moves = 100, lastWeek = 1;
        VChallengeHelper::Data().OpenNewChallenge(lastWeek, moves);
        VChallengeHelper::Data().SetPosition(levelsPerBox);
    }
    void ExpectNoQuestionADayAfterTheOtherCameTo(int level) {
        UseDevice("two");
        EarlierRun([level] {
            StartSettled();
            PlayTo(level);
        });
        UseDevice("one");
        OnTheCalendar::PassDays(1);
        StartBeforeTheLogin();
        HoldLogins(false);
        Settle();
        EXPECT_FALSE(IsOpen(choice));
        ExpectInStep(first, level);
    }
    void ExpectBothAt(int level) {
        for (auto* phone : {"two", "one"}) {
            UseDevice(phone);
            EarlierRun([level] {
                StartSettled();
                ExpectInStep(first, level);
            });
        }
    }
};
}  // namespace

TEST_F(Login, AFirstStartReachesTheHomeAndTheSecondGoesOn) {
    EarlierRun([] {
        Start();
        EXPECT_TRUE(RunUntil(IsAtHome));
        EXPECT_FALSE(VGameRuntime::IsOffline());
        EXPECT_FALSE(IsOpen("Main_Login_Select_Dialog"));
        PlayTo(2);
    });
    StartSettled();
    EXPECT_TRUE(RunUntil(IsAtHome));
    ExpectInStep(first, 2);
    EXPECT_EQ(Player().GetUserName(), "小主人");
}

TEST_F(Login, WithoutAServerTheGameIsPlayedAndGoesUpLater) {
    EarlierRun([] {
        List<bool> settled;
        VEventManager::Instance()->Listen<GameEvents::UserDataStableFromServer>(
            [&](auto& e) { settled.push_back(e.success); });
        SwitchServer(false);
        Start();
        EXPECT_TRUE(RunUntil(IsAtHome, 10));
        PlayTo(3);
        EXPECT_TRUE(RunUntil([&] { return !settled.empty(); }, 60));
        EXPECT_EQ(settled, List<bool>{false});
        EXPECT_FALSE(Ask<GameEvents::CheckNetworkAccessibleState>());
        EXPECT_TRUE(IsOpen("Main_No_Internet_Connect_Dialog"));
    });
    StartSettled();
    ExpectInStep(first, 3);
}

TEST_F(Login, WhoStartedWithoutANetworkGoesOnlineAtHomeOrWhenHeReturnsToTheApp) {
    for (const bool returns : {false, true})
        EarlierRun([returns] {
            SkipOpening();
            SwitchServer(false);
            StartSettled();
            ASSERT_TRUE(RunUntil([] { return Stage() == LoginStage::Offline; }, 100)) << "it has given up";
            SwitchServer(true);
            if (returns) Application::paused(true);
            if (returns) Application::paused(false);
            PlayTo(returns ? 5 : 3);
            EXPECT_TRUE(RunUntil([] { return Stage() == LoginStage::Online; }, returns ? 5 : 30));
            Settle();
            ExpectInStep(first, returns ? 5 : 3);
            EXPECT_FALSE(IsOpen(choice));
        });
}

TEST_F(Login, AServerThatRefusesLoginsIsAskedLessAndLess) {
    auto asked = std::make_shared<int>();
    Network().tamper = [asked](WebRequest& request) {
        if (!request.url.ends_with("/login")) return;
        request.status = 503;
        ++*asked;
    };
    StartSettled();
    World::Run(1800);
    const int inTheFirstHalfHour = std::exchange(*asked, 0);
    World::Run(1800);
    EXPECT_LT(*asked, inTheFirstHalfHour);
    EXPECT_LT(*asked, 40);
    Log::Info("logins: {0}, then {1}", inTheFirstHalfHour, *asked);
}

TEST_F(Login, AStartIsReportedOnceForEachPlayer) {
    EarlierRun([] { StartAndBind(3); });
    UseDevice("two");
    SkipOpening();
    Reported& reported = Reported::From(Device());
    auto refuseLogins = [](bool refuses) {
        Network().tamper = [refuses](WebRequest& request) {
            if (refuses && request.url.ends_with("/login")) request.status = 503;
        };
    };
    auto startsUntil = [&](LoginStage stage) {
        EXPECT_TRUE(RunUntil([stage] { return Stage() == stage; }, 300));
        Settle();
        return std::ranges::count(std::exchange(reported.records, {}), "game_start", &Reported::Record::name);
    };
    refuseLogins(true);
    StartSettled();
    EXPECT_EQ(startsUntil(LoginStage::Offline), 1);
    refuseLogins(false);
    EXPECT_EQ(startsUntil(LoginStage::Online), 0) << "it comes online later";
    refuseLogins(true);
    Send<GameEvents::StartLogin>();
    EXPECT_EQ(startsUntil(LoginStage::Offline), 0) << "a login after a good one fails";
    refuseLogins(false);
    EXPECT_EQ(startsUntil(LoginStage::Online), 0);
    SwitchTo(Number);
    EXPECT_EQ(startsUntil(LoginStage::Online), 1) << "another player";
    ExpectInStep(first, 3);
}

TEST_F(Login, TheTestersPanelTakesTheNetworkAwayAndGivesItBack) {
    using enum SDKManagerEvents::VelNetworkAccessibleState;
    StartSettled();
    Send(SDKManagerEvents::ChangeNetworkAccessibleState::Create(VYNetworkRestricted));
    EXPECT_TRUE(VGameRuntime::IsOffline());
    PlayTo(3);
    Settle();
    EXPECT_LT(LevelOnServer(first), 3);
    Send(SDKManagerEvents::ChangeNetworkAccessibleState::Create(VYNetworkAccessible));
    EXPECT_FALSE(VGameRuntime::IsOffline());
    PlayTo(4);
    Settle();
    ExpectInStep(first, 4);
}

TEST_F(Login, TheNewerSaveWinsUnasked) {
    TwoPhones();
    for (int level : {5, 6, 7}) {
        UseDevice(level % 2 ? "one" : "two");
        EarlierRun([level] {
            StartSettled();
            EXPECT_FALSE(IsOpen(choice)) << level;
            ExpectInStep(first, level);
            PlayTo(level + 1);
        });
    }
}

TEST_F(Login, TheLocalSaveOnceChosenIsWhatBothPhonesHave) {
    AskAndChoose("OnChooseLocal");
    ExpectBothAt(4);
}

TEST_F(Login, TheServersSaveOnceChosenIsWhatBothPhonesHave) {
    AskAndChoose("OnChooseServer");
    ExpectBothAt(5);
}

TEST_F(Login, WhatIsPaidWhileHeChoosesComesToTheSaveThatHeChooses) {
    constexpr int gems = 1;
    TwoPhones();
    PlayOfflineTo(4);
    EarlierRun([] {  // he is killed before he has chosen
        StartSettled();
        Customer::Buy(gems);
        EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    });
    StartSettled();
    ASSERT_TRUE(IsOpen(choice));
    const std::string order = Customer::Order(gems);
    Customer::MarkPaid(order);
    Customer::Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    Choose(false);
    EXPECT_EQ(Player().GetLevel(), 5);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 2);
    EXPECT_EQ(Customer::StateOf(order), "done");
}

// An order is confirmed as soon as one of his saves holds it.
struct BothSavesHoldPurchases : Login, testing::WithParamInterface<bool> {};
TEST_P(BothSavesHoldPurchases, TheOneThatStaysHasThemAll) {
    constexpr int gems = 1, moreGems = 4, worthOfMore = 1500;
    auto count = [](int product) { return Player().iapData->GetProductBuyCount(product); };
    TwoPhones();
    EarlierRun([] {  // what he buys here never reaches the cloud
        StartSettled();
        Network().holds = [](const WebRequest& request) { return request.url.ends_with("/save_file"); };
        PlayTo(6);
        Customer::Buy(gems);
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        Customer::Buy(moreGems);
        Player().Get<VOrderNotes>()->FromJsonString(R"({"_orders": []})");  // as before the game kept notes
        PlayTo(7);
    });
    UseDevice("one");
    const bool isLocal = GetParam();
    EarlierRun([&] {
        StartSettled();
        EXPECT_EQ(count(gems), 1);
        const auto balance = Player().GetGems();
        Choose(isLocal);
        World::Run(5);
        EXPECT_EQ(Player().GetLevel(), isLocal ? 6 : 7);
        EXPECT_EQ(count(gems), 1);
        EXPECT_EQ(count(moreGems), 1);
        if (isLocal) EXPECT_EQ(Player().GetGems(), balance + worthOfMore);
    });
    StartSettled();
    World::Run(5);
    EXPECT_EQ(count(gems) + count(moreGems), 2) << "and only once";
}
INSTANTIATE_TEST_SUITE_P(, BothSavesHoldPurchases, testing::Bool());

TEST_F(Login, WhatAnOpenOrderIsForIsKnownThoughAnotherPhoneHasPlayedOn) {
    constexpr int gems = 1;
    const std::string note = dataFolder + "/order";
    TwoPhones();
    EarlierRun([&] {  // the phone ends the game while he pays
        StartSettled();
        Network().holds = [](const WebRequest& request) { return request.url.ends_with("/save_file"); };
        Files::Write(note, Customer::Order(gems));
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        PlayTo(7);
    });
    UseDevice("one");
    StartSettled();
    ExpectInStep(first, 7);
    EXPECT_TRUE(VOrderNotes::OfPresentPlayer().Find(*Files::Read(note)));
}

TEST_F(Login, APaymentOfAnEarlierRunIsThePayersWhoeverIsLoggedInNow) {
    constexpr int gems = 1;
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        StartAndBind(3);
        Files::Write(note, Customer::Order(gems));
    });
    StartSettled();
    LogOut();
    const std::string order = *Files::Read(note);
    Customer::MarkPaid(order);
    Customer::Report(VPayResult::PAY_PENDING_VERIFY, order, "nookly_gem_1");
    World::Run(3);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    EXPECT_EQ(Customer::StateOf(order), "paid");
    SwitchTo(Number);
    World::Run(3);
    EXPECT_EQ(Player().GetUserId(), first);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 1);
}

// Only the phone knows of it.
TEST_F(Login, APaymentToAStoreWithoutOrdersIsThePayersWhoeverIsLoggedInNow) {
    constexpr int gems = 1;
    EarlierRun([] {
        StartAndBind(3);
        Customer::Order(gems, "HMS");
    });
    StartSettled();
    LogOut();
    Device().When(standin::Device::Channel, "getUnverifiedReceiptList", [](auto&) {
        const char* receipts = R"([{"productId": "nookly_gem_1", "transactionId": "t1", "purchaseToken": "token"}])";
        standin::Device::Later(Device().channelListener, "onUnverifiedReceiptProducts", {"HMS", 10, receipts});
    });
    Customer::Report(VPayResult::PAY_PENDING_VERIFY, "t1", "nookly_gem_1");
    World::Run(3);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    SwitchTo(Number);
    World::Run(3);
    EXPECT_EQ(Player().GetUserId(), first);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 1);
}

TEST_F(Login, WhatIsPaidWhileHeMaySwitchToAnotherAccountIsHisAtOnce) {
    constexpr int gems = 1;
    UseDevice("one");
    EarlierRun([] { StartAndBind(3); });
    UseDevice("two");
    StartSettled();
    SignIn(Number);
    ASSERT_TRUE(IsOpen(confirmation));
    Customer::Buy(gems);
    Press(confirmation, "OnCancel");
    Settle();
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 1);
}

TEST_F(Login, WhatTheServerHasTakenIsNotAskedAboutThoughItsAnswerWasLost) {
    TwoPhones();
    EarlierRun([] {
        StartSettled();
        Network().tamper = [](WebRequest& exchange) {
            if (exchange.url.ends_with("/save_file")) exchange.status = 0;
        };
        PlayTo(6);
        EXPECT_EQ(LevelOnServer(first), 6);
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        PlayTo(7);
    });
    UseDevice("one");
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 7);
}

struct OnlyLookedInto : Login, testing::WithParamInterface<bool> {};
TEST_P(OnlyLookedInto, APhoneAsksNobodyAboutTheOthersPlay) {
    TwoPhones();
    EarlierRun([areAnswersLost = GetParam()] {
        StartSettled();
        if (areAnswersLost) LoseAnswersToSaves();
        PlayTo(6);
    });
    PlayOfflineTo(7);
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        Player().NotifyDataChange();
        Settle();
    });
    UseDevice("one");
    EarlierRun([] {
        StartSettled();
        EXPECT_FALSE(IsOpen(choice));
        ExpectInStep(first, 7);
    });
    UseDevice("two");
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 7);
}
INSTANTIATE_TEST_SUITE_P(, OnlyLookedInto, testing::Bool());

TEST_F(Login, APhoneThatOnlyPaidWhatYesterdayLeftAsksNobodyAboutTheOthersPlay) {
    TwoPhones();
    EarlierRun([] {
        StartSettled();
        PlayTo(20);
        LeaveAQuestsChest();
        Settle();
    });
    OnTheCalendar::PassDays(1);
    PlayOfflineTo(22);
    UseDevice("two");
    EarlierRun(StartSettled);
    UseDevice("one");
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 22);
}

TEST_F(Login, APhoneThatOnlyPaidWhatASeasonLeftAsksNobodyAboutTheOthersPlay) {
    TwoPhones();
    EarlierRun([] {
        StartSettled();
        PlayTo(20);
        Player().DebugSetAllStoryPassed();
        Player().DebugSetAllFTEData();
        HearOfFeatures();
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::logged_in, {}));
        Settle();
        EXPECT_TRUE(VBattlePassHelper::IsActivityOpen() && VBattlePassHelper::HasRewardNotClaimed());
    });
    OnTheCalendar::PassDays(28);
    EarlierRun([] {
        Network().holds = [](const WebRequest& request) { return request.url.ends_with("/save_file"); };
        StartSettled();
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::logged_in, {}));
        Settle();
        EXPECT_GT(Player().battlePassData->Last().id, 0) << "the next season has begun";
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        PlayTo(21);
    });
    UseDevice("one");
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 21);
}

TEST_F(Login, ALevelThatWasOnlyLostIsNoReasonToChoose) {
    TwoPhones();
    EarlierRun([] {
        StartSettled();
        PlayTo(20);
    });
    EarlierRun([] {
        SwitchServer(false);
        StartSettled();
        VMatch3::VEraseRuntimeData play{nullptr};
        play.combineSpecial = 5;
        const Json before = ToJson(*Player().AchievementData);
        VMatch3::LevelResults::BeginLoss(play);
        Settle();
        EXPECT_NE(before, ToJson(*Player().AchievementData));
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        PlayTo(22);
    });
    UseDevice("one");
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 22);
}

// The choice did not reach the server, but counts as newer than all that the other phone had played.
TEST_F(Login, WhatTheOtherPhoneHasPlayedSinceALostChoiceIsAskedAbout) {
    TwoPhones();
    PlayOfflineTo(4);
    EarlierRun([] {
        StartSettled();
        SwitchServer(false);
        Choose(true);
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        PlayTo(6);
        ExpectInStep(first, 6);
    });
    UseDevice("one");
    StartSettled();
    Choose(false);
    ExpectInStep(first, 6);
}

TEST_F(Login, EachAccountKeepsItsOwnSaveThroughLogOutAndReturn) {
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

TEST_F(Login, WhatALogOutCouldNotSendWaitsForItsOwner) {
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

TEST_F(Login, WhatALogOutCouldNotSendIsThereForWhoSignsInFromASessionThatHasEnded) {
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

TEST_F(Login, WhatALogOutCouldNotSendIsComparedWithWhatAnotherPhoneHasPlayed) {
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

TEST_F(Login, AGuestWhoLogsOutWithoutANetworkFindsHisGame) {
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

TEST_F(Login, WhoReturnsIsNotAskedAboutWhatHeHasPlayedElsewhereSince) {
    PlayElsewhereAfterALogOut();
    StartSettled();
    SwitchTo(Number);
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 5);
}

TEST_F(Login, WhoReturnsToAPhoneThatHasKeptNoSaveIsNotAskedEither) {
    PlayElsewhereAfterALogOut();
    for (const std::string& name : Files::List(Files::DataFolder()))
        if (name.find(".left-") != name.npos) Files::Delete(Files::DataFolder() + "/" + name);
    StartSettled();
    SwitchTo(Number);
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 5);
}

TEST_F(Login, AKillAsALogOutBeginsLeavesHimSignedIn) {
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

TEST_F(Login, AKillInTheMiddleOfALogOutTakesNothing) {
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

TEST_F(Login, AKillInTheMiddleOfASwitchLosesNothingThatHasStayedHere) {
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
        if (player->GetUserId() != first) return;
        player->ModifyCoins(1, true);
        coins = player->GetCoins();
    }
    int64_t coins = 0;
};
}  // namespace

TEST_F(Login, WhatComesInTheFrameOfASwitchIsStillHis) {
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

TEST_F(Login, WhatIsPlayedBeforeALateLoginAfterASwitchStays) {
    StartSettled();
    HoldLogins(true);
    SwitchTo(standin::Server::ReadyMobile);
    PlayTo(8);
    HoldLogins(false);
    Settle();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(OwnerOf(standin::Server::ReadyMobile), 8);
}

TEST_F(Login, TheOfficialCardLeadsBackToTheGuest) {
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

TEST_F(Login, WhoLogsOutAndInAgainFindsNothingOfTheGuestsStory) {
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

TEST_F(Login, AfterALogOutASignInThatCannotBeYetSaysSo) {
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

// As one that somebody has put back by hand.
TEST_F(Login, ACloudSaveWithoutItsVersionsIsNotReplacedByANewOne) {
    EarlierRun([] {
        StartSettled();
        PlayTo(5);
    });
    const Json file = ParseJson(Server().accounts.File(first).value());
    Json withoutList = file, withoutAny = file;
    withoutList.erase("ver_map");
    withoutAny["ver_map"] = Json::object();
    withoutAny["data"].erase("_versionMap");
    for (const Json& left : {withoutList, withoutAny})
        EarlierRun([&left] {
            Server().accounts.SetFile(first, PrintJson(left));
            Files::Delete(VUserDataLogic::localFilePath() + Device().Id());
            Preferences.DeleteAll();
            StartSettled();
            ExpectInStep(first, 5);
        });
}

TEST_F(Login, WhoInstallsTheGameAnewIsOfferedHisAccount) {
    engine::dividesWork = true;  // as in a window
    UseDevice("phone");
    EarlierRun([] { StartAndBind(5); });
    std::filesystem::remove_all(Files::DataFolder());
    UseDevice("phone");
    Launch();  // into the film
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Login_Select_Dialog"); }));
}

TEST_F(Login, ANewNumberLeadsFromTheLoginScreenIntoTheGame) {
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

TEST_F(Login, TheGuestsLateSaveLeavesHimTheLoginScreen) {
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

TEST_F(Login, ASessionThatTheServerHasEndedIsRenewedWithACode) {
    EarlierRun([] {
        SkipOpening();
        StartAndBind(3);
        Press("Main_Get_Reward_Dialog", "OnOK");
        Settle();
    });
    Server().accounts.Unlink("token:" + Secrets.GetString("social.sessionToken"));
    SkipOpening();
    StartSettled();
    PlayTo(5);
    EXPECT_EQ(LevelOnServer(first), 3);
    ASSERT_TRUE(RunUntil([] { return IsShown(GameUtils::Localization("TID_UI_SESSION_ENDED")); }))
        << VUIManager::DumpUIStack();
    Shot("session-ended");
    TapOn("手机登录");
    World::Run(1);
    VUIManager::OnBackKey();
    World::Run(1);
    Send<GameEvents::ShowPlayerCardDialog>();
    World::Run(1);
    EXPECT_FALSE(IsShown("你的进度很安全"));
    TapOn("手机登录");
    World::Run(1);
    SignIn(Number, "4321");
    EXPECT_TRUE(IsShown("登录失败，请稍后再试"));
    TapOn("确定");
    World::Run(1);
    SignIn(Number);
    Settle();
    EXPECT_EQ(Stage(), LoginStage::Online);
    ExpectInStep(first, 5);
}

TEST_F(Login, AFailedReconnectionIsToldAgain) {
    StartSettled();
    PlayTo(2);
    const std::string file = Server().accounts.File(first).value();
    Server().accounts.SetFile(first, Replace(file, R"("ver_map":{)", R"("ver_map":{"another-phone":900,)"));
    PlayTo(3);
    ASSERT_TRUE(IsShown("你的账号已在其他设备登录"));
    VUIManager::PushDialog<VGameDialogBase>("Main_No_Internet_Connect_Dialog");  // some news of the home
    World::Run(1);
    SwitchServer(false);
    TapOn("重新连接");
    World::Run(3);
    EXPECT_FALSE(IsShown("你的账号已在其他设备登录"));
    EXPECT_TRUE(RunUntil([] { return IsShown("你的账号已在其他设备登录"); }, 70));
    SwitchServer(true);
    World::Run(1);
    TapOn("重新连接");
    Settle();
    EXPECT_FALSE(IsOpen(choice)) << "the other phone has played nothing";
    EXPECT_EQ(Stage(), LoginStage::Online);
    PlayTo(4);
    ExpectInStep(first, 4);
}

TEST_F(Login, TheChoiceWaitsForTheEndOfALevel) {
    TwoPhones();
    PlayOfflineTo(4);
    StartBeforeTheLogin();
    Send(GameEvents::EraseDirectlyStart::Create(4));
    ASSERT_TRUE(RunUntil([] { return Ask<GameEvents::IsInGame>(); }));
    HoldLogins(false);
    World::Run(5);
    EXPECT_FALSE(IsOpen(choice));
    EXPECT_EQ(Player().GetLevel(), 4);
    Send<GameEvents::EraseEndGame>();
    Send<GameEvents::GameToHome>();
    EXPECT_TRUE(RunUntil([] { return IsOpen(choice); }));
    EXPECT_FALSE(Ask<GameEvents::IsInGame>());
}

TEST_F(Login, ANewRecordWithoutAFinishedLevelReplacesNoSave) {
    EarlierRun([] {
        StartSettled();
        PlayTo(4);
    });
    Files::Delete(dataFolder + "/userDatadevice");
    EarlierRun([] {
        SwitchServer(false);
        StartSettled();
        for (int change = 0; change < 200; ++change) {
            Player().NotifyDataChange();
            World::Frame();
        }
    });
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 4);
}

// What was played with a full disk is only in the cloud.
struct FullDisk : Login {
    FullDisk() {
        EarlierRun([this] {
            StartSettled();
            PlayTo(2);
            std::filesystem::create_directory(inTheWay);
            PlayTo(5);
            EXPECT_TRUE(Logged("cannot write"));
        });
        std::filesystem::remove(inTheWay);
    }
    const std::string inTheWay = dataFolder + "/userDatadevice.new";
};

TEST_F(FullDisk, TheOlderSaveDoesNotReplaceTheCloudsOne) {
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 5);
}

TEST_F(Login, ADiskThatFillsUpBeforeTheCloudHasAnsweredIsNoReasonToChoose) {
    const List<std::string> inTheWay{dataFolder + "/userDatadevice.new", dataFolder + "/preferences.json.new"};
    EarlierRun([&] {
        StartSettled();
        PlayTo(2);
        Send(GameEvents::FinishM3Level::Create(2));
        World::Run(0.5);
        for (const std::string& folder : inTheWay) std::filesystem::create_directory(folder);
        Settle();
        PlayTo(5);
        EXPECT_TRUE(Logged("cannot write"));
    });
    for (const std::string& folder : inTheWay) std::filesystem::remove(folder);
    StartSettled();
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 5);
}

TEST_F(FullDisk, WhatIsPlayedOnWithTheOlderSaveIsAskedAbout) {
    PlayOfflineTo(3);
    StartSettled();
    Choose(false);
    ExpectInStep(first, 5);
}

TEST_F(Login, TheDaysNewQuestsAreNoConflictWithAnotherPhone) {
    TwoPhones();
    EarlierRun(StartSettled);
    ExpectNoQuestionADayAfterTheOtherCameTo(6);
}

// The first start of the day pays it, before the login.
struct LeftYesterday {
    const char* name;
    void (*leave)();
};
struct PaidByTheStart : Login, testing::WithParamInterface<LeftYesterday> {
    void LeaveItAtLevel20(const Action& ofTheNetwork = {}) {
        TwoPhones();
        EarlierRun([&] {
            StartSettled();
            if (ofTheNetwork) ofTheNetwork();
            PlayTo(20);
            Player().DebugSetAllStoryPassed();  // what is new would stand in front of the home
            Player().DebugSetAllFTEData();
            HearOfFeatures();
            GetParam().leave();
            Settle();
            EXPECT_EQ(LevelOnServer(first), 20);
        });
    }
};

TEST_P(PaidByTheStart, IsNoConflictWithAnotherPhone) {
    LeaveItAtLevel20();
    ExpectNoQuestionADayAfterTheOtherCameTo(21);
}

TEST_P(PaidByTheStart, IsNoConflictThoughTheCloudsAnswerWasLost) {
    LeaveItAtLevel20(&LoseAnswersToSaves);
    ExpectNoQuestionADayAfterTheOtherCameTo(21);
}
INSTANTIATE_TEST_SUITE_P(, PaidByTheStart,
                         testing::Values(LeftYesterday{"AQuestsChest", [] { Login::LeaveAQuestsChest(); }},
                                         LeftYesterday{"ABoxOfAWeek", [] { Login::ReachABoxOfLastWeek(); }},
                                         LeftYesterday{"ARechargesChest",
                                                       [] {
                                                           VUIManager::PushDialog<VGameDialogBase>(
                                                               "Main_Bank_Help_Dialog");  // in its way
                                                           VTotalRechargeHelper::UserData().OweChest(1);
                                                       }}),
                         [](auto& info) { return info.param.name; });

// On the first phone, while the second has played on.
struct PlayedOffline {
    const char* name;
    bool isAskedAbout;
    void (*play)();
};
struct OfflineLogin : Login, testing::WithParamInterface<PlayedOffline> {};

TEST_P(OfflineLogin, AsksAboutWhatWouldBeLost) {
    TwoPhones();
    EarlierRun([] {
        StartSettled();
        Player().ownedHouses->currentRoom()->furnitureGroups()[0]->decorate();
        Player().ModifyCoinsDelay(7);  // they still fly when he is killed
        Settle();
    });
    EarlierRun([] {
        SwitchServer(false);
        StartSettled();
        GetParam().play();
        World::Run(1);
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        PlayTo(6);
    });
    UseDevice("one");
    StartSettled();
    EXPECT_EQ(IsOpen(choice), GetParam().isAskedAbout);
}
INSTANTIATE_TEST_SUITE_P(
    , OfflineLogin,
    testing::Values(PlayedOffline{"Nothing", false, [] { VUserData::Current()->NotifyDataChange(); }},
                    PlayedOffline{"ALook", true,
                                  [] {
                                      auto room = VUserData::Current()->ownedHouses->currentRoom();
                                      room->furnitureGroups()[0]->decorateWith(2, false);
                                  }},
                    PlayedOffline{"ADeed", true,
                                  [] { VUserData::Current()->AchievementData->AddAchievementData(1, 1, true); }}),
    [](auto& info) { return info.param.name; });

TEST_F(Login, WhoBeganUnderALaterDateIsNoNewPlayerUntilThen) {
    auto turn = [](double days) { Clock::SetUtc(Clock::Utc().AddDays(days)); };
    turn(300);
    PlayOfflineTo(2);
    turn(-300);
    EarlierRun([] { StartSettled(); });
    turn(2);
    StartSettled();
    EXPECT_GE(Player().UserLocalLifeTimeDays(), 2);
}

TEST_F(Login, AGuestWhoBeganAnewOfflineIsAskedAboutHisOldSave) {
    EarlierRun([] {
        StartSettled();
        PlayTo(4);
    });
    Files::Delete(dataFolder + "/userDatadevice");
    PlayOfflineTo(2);
    StartSettled();
    EXPECT_TRUE(IsOpen(choice));
    EXPECT_EQ(LevelOnServer(first), 4);
}

TEST_F(Login, WhatAGuestPlaysFirstAfterALogOutWithoutTheServerIsNotLost) {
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

TEST_F(Login, TheReadyAccountCanBePlayedOn) {
    StartSettled();
    SwitchTo(standin::Server::ReadyMobile);
    World::Run(3);
    Shot("ready-account");
    ExpectInStep(OwnerOf(standin::Server::ReadyMobile), 6);
    EXPECT_FALSE(IsOpen("Main_Mobile_Code_Get_Dialog"));
    PlayTo(7);
    ExpectInStep(OwnerOf(standin::Server::ReadyMobile), 7);
}

// A guest at level 3 switches to the ready account, at level 6.
struct BrokenSwitch : Login, testing::WithParamInterface<std::tuple<int, bool>> {};

TEST_P(BrokenSwitch, LeavesTheNextStartSound) {
    auto [frames, losesServer] = GetParam();
    EarlierRun([=] {
        StartSettled();
        PlayTo(3);
        SignIn(standin::Server::ReadyMobile);
        if (frames >= 0) Press(confirmation, "OnConfirm");
        for (int frame = 0; frame < frames; ++frame) World::Frame();
        if (!losesServer) return;
        SwitchServer(false);
        Settle();
    });
    StartSettled();
    bool hasSwitched = frames >= 0;
    EXPECT_EQ(VSocialManagerSMS::IsLoggedIn(), hasSwitched);
    EXPECT_FALSE(VGameRuntime::IsOffline());
    EXPECT_EQ(Player().GetUserId(), hasSwitched ? second : first);
    EXPECT_EQ(Player().GetLevel(), hasSwitched ? 6 : 3);
    EXPECT_EQ(LevelOnServer(first), 3);
    EXPECT_EQ(LevelOnServer(second), 6);
}
INSTANTIATE_TEST_SUITE_P(Login, BrokenSwitch,
                         testing::Values(std::tuple(-1, false), std::tuple(0, false), std::tuple(0, true),
                                         std::tuple(2, false), std::tuple(2, true)));

// A switch removes the save, clears the token, stores the other account's, and only then writes that one's save.
struct KilledBetweenTwoWrites : Login, testing::WithParamInterface<std::string> {};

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
INSTANTIATE_TEST_SUITE_P(Login, KilledBetweenTwoWrites, testing::Values(first, "", second));

TEST_F(Login, AFirstLoginThatIsKilledOrUnansweredMakesOneAccount) {
    EarlierRun([] {  // the server has made the account; its reply is lost
        bool isAnswered = false;
        Network().tamper = [&](WebRequest& exchange) {
            isAnswered |= exchange.url.ends_with("/login");
            exchange.status = 0;
        };
        Launch();
        EXPECT_TRUE(RunUntil([&] { return isAnswered; }));
    });
    EarlierRun(Start);  // killed before any cloud save
    StartSettled();
    PlayTo(2);
    ExpectInStep(first, 2);
}

TEST_F(Login, ASwitchToAnAccountWithoutASaveBeginsAnew) {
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

TEST_F(Login, ASwitchWhoseLoginIsRefusedLeavesTheGuestWhoHeWas) {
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

TEST_F(Login, ASwitchWhoseLoginNeverCameGivesTheGuestAllOfHisGameBackAndKeepsNoCopy) {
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

TEST_F(Login, AGuestWhoseSessionHasEndedIsKnownByHisPhone) {
    EarlierRun([] {
        StartSettled();
        PlayTo(3);
    });
    Secrets.SetString("social.sessionToken", "unknown");
    StartSettled();
    PlayTo(4);
    ExpectInStep(first, 4);
}

TEST_F(Login, ASessionThatEndsDuringPlayIsRenewedToo) {
    StartSettled();
    PlayTo(2);
    Server().accounts.Unlink("token:" + Secrets.GetString("social.sessionToken"));
    PlayTo(3);
    Settle();
    EXPECT_EQ(Stage(), LoginStage::Online);
    ExpectInStep(first, 3);
}

TEST_F(Login, AServerThatRefusesEverySessionIsNotAskedWithoutEnd) {
    StartSettled();
    int logins = 0;
    Network().tamper = [&](WebRequest& exchange) {
        logins += exchange.url.ends_with("/v2/login/login");
        if (!exchange.url.ends_with("/save_file")) return;
        exchange.answer = R"({"err_code":"8"})";
        exchange.answerHeaders.clear();
    };
    PlayTo(2);
    World::Run(30);
    EXPECT_EQ(logins, 1);
    Network().tamper = {};
    World::Run(40);
    ExpectInStep(first, 2);
}

TEST_F(Login, TheReplySetsGroupSwitchesAndPrivileges) {
    *Server().settings.loginExtras =
        ParseJson(R"({"abtest_group_id":3,"is_override_abtest_group":true,"iap_control":true,
        "game_config":{"privilege_account":"19900000002 - 19900000001"},
        "config_vals":{"min_version":"112","current_version":"113","qq_group_id":"77","wx_id":"_null","nickname_edit":"0",
                       "certification_enable_new":"1","certification_channels":"oppo, official","real_name_enable":"x"}})");
    List<bool> updates;
    VEventManager::Instance()->Listen<GameEvents::GameVersionUpdate>([&](auto& e) { updates.push_back(e.force); });
    Start();
    EXPECT_EQ(VGameRuntime::CurrentABTestGroup(), 3);
    EXPECT_EQ(updates, List<bool>{false});
    EXPECT_EQ(VGameConfig::QQ_GROUP_ID + VGameConfig::WX_PUBLIC_ID, "77nookly");
    EXPECT_EQ(VGameConfig::REARL_NAME_CERT_ENABLE_MODE, 1);
    EXPECT_FALSE(VGameRuntime::IsIAPEnabled() || VGameRuntime::NicknameEditEnabled() ||
                 VGameRuntime::CertificationEnabled());

    EXPECT_FALSE(VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn));
    Settle();
    SignIn(Number);
    EXPECT_TRUE(VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn));
    EXPECT_FALSE(VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass));
}
