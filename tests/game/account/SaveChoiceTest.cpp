// Two phones play on one account, or one plays without its server: which save counts then, and when the player is
// asked.
#include <filesystem>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VAccountManager.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/modes/LevelResults.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Reported.h"
#include "tests/game/account/Logins.h"
#include "tests/game/activities/OnTheCalendar.h"

struct SaveChoice : Logins {
    static void LoseAnswersToSaves() {  // they reach the cloud all the same
        Network().tamper = [](WebRequest& request) {
            if (!request.url.ends_with("/save_file")) return;
            request.status = 0;
            request.answer.clear();
        };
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

TEST_F(SaveChoice, TheNewerSaveWinsUnasked) {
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

TEST_F(SaveChoice, TheLocalSaveOnceChosenIsWhatBothPhonesHave) {
    AskAndChoose("OnChooseLocal");
    ExpectBothAt(4);
}

TEST_F(SaveChoice, TheServersSaveOnceChosenIsWhatBothPhonesHave) {
    AskAndChoose("OnChooseServer");
    ExpectBothAt(5);
}

TEST_F(SaveChoice, WhatTheServerHasTakenIsNotAskedAboutThoughItsAnswerWasLost) {
    TwoPhones();
    EarlierRun([] {
        StartSettled();
        LoseAnswersToSaves();
        PlayTo(6);
        EXPECT_EQ(LevelOnServer(first), 6);
    });
    StartAfterTheOtherPlaysTo(7);
    EXPECT_FALSE(IsOpen(choice));
    ExpectInStep(first, 7);
}

struct OnlyLookedInto : SaveChoice, testing::WithParamInterface<bool> {};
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

TEST_F(SaveChoice, APhoneThatOnlyPaidWhatYesterdayLeftAsksNobodyAboutTheOthersPlay) {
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

TEST_F(SaveChoice, APhoneThatOnlyPaidWhatASeasonLeftAsksNobodyAboutTheOthersPlay) {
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
        HoldSaves();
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

TEST_F(SaveChoice, ALevelThatWasOnlyLostIsNoReasonToChoose) {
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
TEST_F(SaveChoice, WhatTheOtherPhoneHasPlayedSinceALostChoiceIsAskedAbout) {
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

TEST_F(SaveChoice, TheChoiceWaitsForTheEndOfALevel) {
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

TEST_F(SaveChoice, ANewRecordWithoutAFinishedLevelReplacesNoSave) {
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

TEST_F(SaveChoice, AGuestWhoBeganAnewOfflineIsAskedAboutHisOldSave) {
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

// What was played with a full disk is only in the cloud.
struct FullDisk : SaveChoice {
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

TEST_F(FullDisk, WhatIsPlayedOnWithTheOlderSaveIsAskedAbout) {
    PlayOfflineTo(3);
    StartSettled();
    Choose(false);
    ExpectInStep(first, 5);
}

TEST_F(SaveChoice, ADiskThatFillsUpBeforeTheCloudHasAnsweredIsNoReasonToChoose) {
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

TEST_F(SaveChoice, TheDaysNewQuestsAreNoConflictWithAnotherPhone) {
    TwoPhones();
    EarlierRun(StartSettled);
    ExpectNoQuestionADayAfterTheOtherCameTo(6);
}

// What yesterday left is paid by the first start of the day, before its login.
struct LeftYesterday {
    const char* name;
    void (*leave)();
};
struct PaidByTheStart : SaveChoice, testing::WithParamInterface<LeftYesterday> {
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
                         testing::Values(LeftYesterday{"AQuestsChest", [] { SaveChoice::LeaveAQuestsChest(); }},
                                         LeftYesterday{"ABoxOfAWeek", [] { SaveChoice::ReachABoxOfLastWeek(); }},
                                         LeftYesterday{"ARechargesChest",
                                                       [] {
                                                           VUIManager::PushDialog<VGameDialogBase>(
                                                               "Main_Bank_Help_Dialog");  // in its way
                                                           VTotalRechargeHelper::UserData().OweChest(1);
                                                       }}),
                         [](auto& info) { return info.param.name; });

// What he does offline on the first phone, while the second one has played on.
struct PlayedOffline {
    const char* name;
    bool isAskedAbout;
    void (*play)();
};
struct OfflineLogin : SaveChoice, testing::WithParamInterface<PlayedOffline> {};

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
