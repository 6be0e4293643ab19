// What the phone remembers belongs to the player.
#include "game/playerdata/AnotherPlayer.h"

#include "engine/io/Files.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VCalenderLogic.h"
#include "game/events/Ask.h"
#include "game/network/Requests.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/activities/OnTheCalendar.h"

namespace {
constexpr const char *HINT = "some_hint_was_shown", *SOUND = "settings.sound";
PerPlayer<int> lastScore = 3;

struct OnePhone : Accounts {
    OnePhone() { SkipOpening(); }
    void SignInAtLevel(int level) {
        StartSettled();
        PlayTo(level);
        SignIn(Number);
        Settle();
    }
};
}  // namespace

TEST_F(OnePhone, KeepsForEachPlayerWhatIsHis) {
    SignInAtLevel(4);
    Preferences.SetInt(HINT, 1);
    Preferences.SetInt(SOUND, 0);
    lastScore = 70;
    LogOut();
    EXPECT_FALSE(Preferences.Has(HINT));
    EXPECT_EQ(Preferences.GetInt(SOUND, 1), 0) << "the phone's";
    EXPECT_EQ(lastScore, 3);
    Preferences.SetInt(HINT, 2);
    SwitchTo(Number);
    EXPECT_EQ(Preferences.GetInt(HINT), 1);
    LogOut();
    EXPECT_EQ(Preferences.GetInt(HINT), 2);
}

TEST_F(Game, AMemberMayFreeAnotherWhenItBeginsAnew) {
    PerPlayer<List<Shared<PerPlayer<int>>>> holder;
    holder.push_back(Shared<PerPlayer<int>>::Make(5));
    EndsWithPlayer::BeginAnew();
    EXPECT_TRUE(holder.empty());
}

TEST_F(OnePhone, StaysHisThroughALoginAndAKill) {
    EarlierRun([&] {
        SwitchServer(false);
        StartSettled();
        Preferences.SetInt(HINT, 1);  // he has no account yet
        SwitchServer(true);
        Settle();
        Preferences.Save();
    });
    EarlierRun([&] {
        StartSettled();
        EXPECT_EQ(Preferences.GetInt(HINT), 1);
        OwnPreferences::GiveTo("the next one");  // whose save never comes to the disk
        EXPECT_FALSE(Preferences.Has(HINT));
        Files::Flush();
        KillNow();
    });
    StartSettled();
    EXPECT_EQ(Preferences.GetInt(HINT), 1);
}

TEST_F(OnePhone, ANewPlayerHasTheHomeOfOne) {
    SignInAtLevel(40);
    EXPECT_FALSE(VGameRuntime::IsNewPlayer());
    VGameRuntime::SetCurrentBILevel(40);
    LogOut();
    EXPECT_TRUE(VGameRuntime::IsNewPlayer());
    EXPECT_EQ(VGameRuntime::CurrentBILevel(), 1);
    EXPECT_TRUE(IsOpen("Main_Dialog_Lite"));
}

TEST_F(OnePhone, GivesEachPlayerTheEventsOfToday) {
    constexpr const char* lottery = "gift_money";
    OnTheCalendar::PutOnCalendar(lottery, {2721}, 3);
    auto runs = [&] { return Player().calenderData->IsEventRunning(lottery); };
    SignInAtLevel(40);
    ASSERT_TRUE(runs());
    LogOut();
    EXPECT_TRUE(runs());
    SwitchTo(Number);
    EXPECT_TRUE(runs());
}

TEST_F(OnePhone, AsksForTheCalendarUntilItComes) {
    Network().tamper = [](WebRequest& request) {
        if (request.url.find("/get_dyn_tables") != std::string::npos) request.status = 0;
    };
    Start();
    World::Run(20);
    EXPECT_FALSE(VCalenderLogic::Initialized());
    Network().tamper = nullptr;
    EXPECT_TRUE(RunUntil([] { return VCalenderLogic::Initialized(); }, 30));
}

TEST_F(OnePhone, AChestThatTheLastOneHasTappedKeepsNoOtherClosed) {
    SignInAtLevel(40);
    Send<GameEvents::DailyChestSetOpen>();
    EXPECT_TRUE(Ask<GameEvents::DailyChestIsOpen>());
    LogOut();
    EXPECT_FALSE(Ask<GameEvents::DailyChestIsOpen>());
}

TEST_F(OnePhone, WhatTheLastOneHasAskedTheServerHoldsNobodyUp) {
    SignInAtLevel(4);
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/v2/mail/list"); };
    auto answer = std::make_shared<std::string>();
    Requests::AskRaw(Requests::Main("/v2/mail/list"), Json::object(),
                     loose([answer](bool, const std::string& text) { *answer += text + "."; }));
    LogOut();
    EXPECT_EQ(*answer, "too late.");
    Network().holds = nullptr;
    World::Run(5);
    EXPECT_EQ(*answer, "too late.") << "once";
}

TEST_F(OnePhone, TheMarksOfOnesMenuAreNotTheNextOnes) {
    SignInAtLevel(40);
    VMenuButtonManager& menu = VMenuButtonManager::Instance();
    menu.SetNotify(VMenuButtonId::PLAYER_CARD, true);
    LogOut();
    EXPECT_FALSE(menu.GetState(VMenuButtonId::PLAYER_CARD).notify);
}
