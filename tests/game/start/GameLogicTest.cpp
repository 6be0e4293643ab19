#include "game/start/VGameLogic.h"

#include "engine/host/Input.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Hearing.h"
#include "tests/game/playerdata/Player.h"

struct GameLogic : Player, Hearing {
    GameLogic() { SceneObject::Make("VGameLogic")->Add<VGameLogic>(); }
    static std::string Top() {
        const auto top = VUIManager::GetTop();
        return top ? top->dialogName : "";
    }
};

TEST_F(GameLogic, TheDayTurnsAtSixteenUtc) {
    Hear<GameEvents::NormalDayRefresh>("new");
    Hear<GameEvents::NormalDayNotRefreshWhenLogin>("same");
    Clock::SetUtc(DateTime::Of(2026, 3, 1, 15, 59, 55));
    Send<GameEvents::LoginFinished>();
    Send<GameEvents::LoginFinished>();
    EXPECT_EQ(Heard(), "new; same");
    World::Run(4);
    EXPECT_EQ(Heard(), "");
    World::Run(4);
    EXPECT_EQ(Heard(), "new");
    EXPECT_EQ(user->lastRefreshNormalTime, 20260302);
}

TEST_F(GameLogic, TheBackKeyLeavesNoDialogThatWaitsForAnAnswer) {
    auto stays = [] {
        Input::PressBack();
        World::Run(1);
        return Top() != "";
    };
    VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
    const Hold waiting = VMainWaitingDialog::Wait();
    EXPECT_TRUE(stays());
    waiting.End();
    EXPECT_FALSE(stays());
}

TEST_F(GameLogic, TheBackKeyPressedTwiceInHasteLeavesOneDialog) {
    VUIManager::PushDialog<VGameDialogBase>("Main_Recommend_Update_Dialog");
    VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
    World::Run(1);
    for (int i = 0; i < 2; ++i) {
        Input::PressBack();
        World::Run(0.1f);
    }
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Recommend_Update_Dialog");
}

TEST_F(GameLogic, WithoutTheServerThePlayerIsTold) {
    std::string answers;
    auto ask = [&] {
        Send(GameEvents::CheckUserOffline::Create(loose([&](bool on) { answers += on ? "yes " : "no "; })));
    };
    ask();
    EXPECT_EQ(answers, "");
    EXPECT_TRUE(Press(VUIManager::GetTop()->object, "OnFirstButton"));
    EXPECT_EQ(answers, "no ");
    VGameRuntime::SetLoggedIn(true);
    ask();
    EXPECT_EQ(answers, "no yes ");
}

TEST_F(GameLogic, ThePlayerIsAskedBeforeTheGameEnds) {
    Send<GameEvents::GameAskForQuit>();
    EXPECT_EQ(Top(), "Main_Android_Quit_Dialog");
    EXPECT_FALSE(Application::IsQuitting());
    World::Run(1);
    EXPECT_TRUE(Press(VUIManager::GetTop()->object, "OnYes"));
    EXPECT_TRUE(Application::IsQuitting());
}
