// The home screen among all the logics of the game, and across its starts.
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameSettings.h"
#include "tests/game/shell/ComingHome.h"

struct RealHomeScreen : ComingHome {};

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
