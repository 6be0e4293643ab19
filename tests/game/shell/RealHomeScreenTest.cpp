// The home screen among all the logics of the game, and across its starts.
#include <set>

#include "engine/host/Input.h"
#include "game/debug/SamplePlayer.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameSettings.h"
#include "game/shell/maindialog/VAttentionDot.h"
#include "game/shell/settings/VMainSettingDialog.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/ui/ProtectScreen.h"
#include "standin/server/FestivalDates.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shell/ComingHome.h"

struct RealHomeScreen : ComingHome {};

TEST_F(RealHomeScreen, ANewcomerFindsHisFirstLevel) {
    Start();
    Send(GameEvents::StoryForceFinishAll::Create(false));
    World::Run(3);
    ASSERT_EQ(VUIManager::DumpUIStack(), "Main_Dialog_Lite\n");
    Screen::LookAt("newcomers_home");
    Screen::Tap("OnMatch3");
    EXPECT_TRUE(LiveLevel::WaitFor("Game_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(RealHomeScreen, AReturningPlayerFindsHisSettingsAndHisCard) {
    PlayUntil(12);
    EarlierRun([] {
        ComeHome();
        Screen::Tap("OnSetting");
        Screen::Tap(Screen::Node("musicSwitchRoot"));
        Application::paused(true);
    });
    ComeHome();
    Shot("real_home");
    EXPECT_FALSE(VGameSettings::Instance()->musicEnabled());
    Screen::Tap("OnPlayerCard");
    EXPECT_EQ(Screen::Top(), "Main_Player_Card_Dialog");
    Screen::Back();
    Screen::Tap("OnMatch3");
    EXPECT_EQ(Screen::Top(), "Game_Start_Dialog");
    Screen::Back();
    EXPECT_TRUE(Screen::IsInView(Screen::Node("uiHeart")));

    // The dialog that he leaves makes room for the next one, which needs none.
    VUserDataLogic::AddUnlimitedEnergyTime(3600);
    Screen::Tap(Screen::Node("uiHeart"));
    Screen::Tap("OnGo");
    EXPECT_EQ(Screen::Top(), "Game_Start_Dialog");
    Screen::Back();
    EXPECT_TRUE(Screen::IsInView(Screen::Node("uiHeart")));
}

TEST_F(RealHomeScreen, TakesTheBackKeyOnlyWhenItTakesTouches) {
    PlayUntil(12);
    ComeHome();
    auto topAfterTheKey = [] {
        Input::PressBack();
        World::Run(1);
        return Screen::Top();
    };
    const Hold screen = ProtectScreen();
    EXPECT_EQ(topAfterTheKey(), "Main_Dialog");
    screen.End();
    EXPECT_EQ(topAfterTheKey(), "Main_Android_Quit_Dialog");
}

namespace {
// Somebody who comes back on a day with every event of the calendar.
struct BusyHome : ComingHome {
    void BecomeOneAt(int level) {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = true;
        EarlierRun([level] {
            Start();
            SamplePlayer::BecomeOneAt(level);
            World::Run(5);
        });
        OnTheCalendar::Skip(86400);
    }
    void ComeBackAt(int level) {
        BecomeOneAt(level);
        Start();
    }
    // Until the home has been calm for a while. Stories, notices and what only flies are no windows, and what one of
    // them shows above itself is a part of it.
    static List<std::string> WindowsThatOpen() {
        const List<std::string> none{"Main_Dialog", "Common_Empty_Dialog", "Main_Achievement_Notification_Dialog",
                                     "Main_Room_Show_Name_Dialog"};
        List<std::string> windows;
        for (int calm = 0; calm < 3 && windows.Count() < 9; ++calm) {
            World::Run(2);
            Send<GameEvents::StorySkip>();
            const std::string top = Screen::Top();
            if (none.Contains(top)) continue;
            calm = 0;
            if (VUIManager::GetDialogDepth() == 2 && !windows.Contains(top)) windows.push_back(top);
            Shot(Format("by_itself_{0}", top));
            Screen::Back();
        }
        return windows;
    }
    static void WinALevel() {
        VUserDataLogic::AddUnlimitedEnergyTime(3600);
        LiveLevel::KnowItsLesson();
        Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
        ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
        while (LiveLevel::Play().HasNextPage()) {
            const int page = LiveLevel::Play().currentPage;
            LiveLevel::ReachGoal();
            ASSERT_TRUE(RunUntil([&] { return LiveLevel::Play().currentPage != page && LiveLevel::IsPlayable(); }));
        }
        LiveLevel::ReachGoal();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog"));
        World::Run(1);
        Shot("busy_level_complete");
        LiveLevel::Tap("OnContinue");
        ASSERT_TRUE(RunUntil([] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); }));
    }
    // Nothing wears a dot only because it has begun, is offered, or was never opened.
    static void ExpectFewDots() {
        constexpr int most = 8;  // can be taken on the day with every event
        const auto dots = Screen::Node("uiElementsRoots[0]")->GetBelow<VAttentionDot>();
        EXPECT_LE(dots.Count(), most);
        for (const auto& dot : dots) EXPECT_FALSE(dot->object->GetAbove<VMainSettingButton>());
    }
    void ExpectPeace(int level) {
        ComeBackAt(level);
        const auto atStart = WindowsThatOpen();
        EXPECT_LE(atStart.Count(), 1) << Join(atStart, " ");
        Shot(Format("home_at_{0}", level));
        World::Run(7);
        Shot(Format("home_at_{0}_calm", level));
        ExpectFewDots();
        if (auto offers = Screen::Node("offersButton"); offers->Active()) {
            Screen::Tap(offers);
            Shot(Format("offers_at_{0}", level));
            ExpectUsable(Screen::Node("offers"));
            Screen::Tap(offers);
        }
        WinALevel();
        const auto afterALevel = WindowsThatOpen();
        EXPECT_LE(afterALevel.Count(), 1) << Join(afterALevel, " ");
        Shot(Format("home_at_{0}_after_a_level", level));
    }
};
}  // namespace

// A button that counts its time down must do so in a closed list too.
TEST_F(BusyHome, NothingLeavesAListWhenHeOpensIt) {
    constexpr int days = 75, theThirdFestival = 58, itsSalePack = 20001;
    auto inTheLists = [] {
        List<std::string> names;
        for (const char* list : {"offersList", "RightContainerRoot"})
            for (const auto& button : Screen::Node(list)->Children())
                if (button->ActiveItself()) names.push_back(button->name);
        return Join(names, " ");
    };
    auto come = [] {
        World::Run(3);
        WindowsThatOpen();
    };
    std::set<std::string> seen;
    ComeBackAt(45);
    for (int day = 0; day < days; ++day) {
        SCOPED_TRACE(day);
        come();
        if (day == theThirdFestival) {
            Player().iapData->BuyProduct(itsSalePack, PhoneTime::Now());
            Player().halloWeenExtraSaleValid = true;
        }
        const std::string closed = inTheLists();
        for (const char* button : {"offersButton", "RightContainer"})
            if (auto list = Screen::Node(button); list->Active()) {
                Screen::Tap(list);
                World::Run(1.5);
                EXPECT_EQ(inTheLists(), closed) << button;
                Screen::Tap(list);
            }
        for (const std::string& name : Split(closed, ' ')) seen.insert(name);
        OnTheCalendar::Skip(86400);
    }
    EXPECT_TRUE(seen.contains("Button-halloween-extra-sale"));
}

TEST_F(BusyHome, LeavesHimInPeaceAtLevelTwenty) { ExpectPeace(20); }
TEST_F(BusyHome, LeavesHimInPeaceAtLevelForty) { ExpectPeace(40); }
TEST_F(BusyHome, LeavesHimInPeaceAtTheLastLevel) { ExpectPeace(59); }
