#include "game/start/VOnlineTimeLogic.h"

#include "engine/scene/Application.h"
#include "tests/Hearing.h"
#include "tests/Pass.h"
#include "tests/game/playerdata/Player.h"

struct TimeOnline : Player, Hearing {
    TimeOnline() { Restart(); }
    void Restart() {
        if (logic) Destroy(logic);
        logic = SceneObject::Make("VOnlineTimeLogic");
        logic->Add<VOnlineTimeLogic>();
    }
    Ref<SceneObject> logic;
};

TEST_F(TimeOnline, IsReportedInWholeSeconds) {
    Hear<GameEvents::SaveOnlineTime>([](auto& e) { return Format("{0}:{1}+{2}", e.reason, e.m3Time, e.otherTime); });
    Pass(600);
    EXPECT_EQ(Heard(), "");
    Pass(0.5);
    EXPECT_EQ(Heard(), "online:0+600");
    Pass(0.7);
    Application::paused(true);
    EXPECT_EQ(Heard(), "");   // not a whole one
    World::Frame(15 * 3600);  // from 8 in the morning
    Application::paused(false);
    Pass(2980);
    Heard();
    Pass(30);
    Pass(30);
    EXPECT_EQ(Heard(), "zero_oclock:0+598");
}

TEST_F(TimeOnline, WaitsForTheNet) {
    Hear<GameEvents::SaveOnlineTime>([](auto& e) { return Format("{0}:{1}", e.reason, e.otherTime); });
    Application::hasNetwork = false;
    World::Run(3.5);
    Application::paused(true);
    EXPECT_EQ(Heard(), "");
    Preferences.SetString("UseronlineTimeStr", "damaged;1,x,2;" + Preferences.GetString("UseronlineTimeStr") + "1,2");
    Restart();
    Application::hasNetwork = true;
    World::Run(2.5);
    Send<GameEvents::UserDataLoaded>();
    EXPECT_EQ(Heard(), "login:3; login:2");
    EXPECT_EQ(Preferences.GetString("UseronlineTimeStr"), "");
}
