// The home screen among all the logics of the game, and across its starts.
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameSettings.h"
#include "tests/RealGame.h"
#include "tests/game/shell/OnHomeScreen.h"

struct RealHomeScreen : RealGame {
    using Screen = OnHomeScreen;
    static void ComeHome() {
        Start();
        World::Run(6);
        for (int closed = 0; Screen::Top() != "Main_Dialog" && closed < 8; ++closed) {
            Screen::Back();
            World::Run(2.5);  // what waits for a calm home opens then
        }
        ASSERT_EQ(VUIManager::DumpUIStack(), "Main_Dialog\n");
    }
};

TEST_F(RealHomeScreen, AReturningPlayerFindsHisSettingsAndHisCard) {
    EarlierRun([] {
        Start();
        Player().SetFinishedLevel(11);
        Player().SetLevel(12);
        PassTheOpening();
        World::Run(3);
    });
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
