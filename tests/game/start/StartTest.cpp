#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/io/Files.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/prompt/VCommonPromptLayer.h"
#include "game/ui/prompt/VImagePromptLayer.h"
#include "tests/Looks.h"

namespace {
struct Starting : Game {
    Starting() {
        Count<GameEvents::LoadingFinish>(finished);
        Preferences.SetInt("MoviewPlayedKey", 1);
    }
    static List<std::string> Awake() {
        List<std::string> names;
        for (auto& logic : VGameRuntime::Instance()->object->GetBelow<VLogicBase>())
            names.push_back(logic->object->name);
        return names;
    }
    void Run(double seconds = 15) {
        Scenes::Load("Main");
        World::Run(seconds);
    }
    template <class Event> static void Count(int& times) {  // hears also what is sent while the scene loads
        VEventManager::Instance()->Listen<Event>([&](Event&) { ++times; });
    }
    int finished = 0;
};
}  // namespace

TEST_F(Starting, ANewDeviceIsLoggedIn) {
    Run();
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(World::Find<VCommonPromptLayer>() && World::Find<VImagePromptLayer>()) << "nothing could be told him";
    EXPECT_TRUE(VGameRuntime::UserData());
    EXPECT_TRUE(VGameRuntime::IsNewPlayer());
    EXPECT_FALSE(VGameRuntime::IsOffline());
    int group = VGameRuntime::CurrentABTestGroup();
    EXPECT_TRUE((List<int>{73, 74, 87, 88}.Contains(group))) << group;
    EXPECT_EQ(Preferences.GetInt("ABTestPrefKey"), group);
}

TEST_F(Starting, AKeptSaveIsReadAgain) {
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    VUserData kept;
    kept.BecomeCurrent();
    kept.SetLevel(12);
    kept.SetFinishedLevel(11);
    kept.SetUserName("Ann");
    kept.abTestGroup = 74;
    EXPECT_TRUE(VUserDataLogic::SaveToLocal());
    Preferences.DeleteAll();  // only the file still knows the level
    Preferences.SetInt("ABTestPrefKey", 74);
    int checked = 0;
    Count<GameEvents::ResourceManagerExPreloadReady>(checked);

    Run();
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(checked, 1) << "a player of this level has bundles";
    EXPECT_EQ(VGameRuntime::UserData()->GetLevel(), 12);
    EXPECT_EQ(VGameRuntime::UserData()->GetUserName(), "Ann");
    EXPECT_FALSE(VGameRuntime::IsNewPlayer());
    EXPECT_FALSE(VGameRuntime::movieJustPlayed());
    EXPECT_EQ(VGameRuntime::CurrentABTestGroup(), 74);
    EXPECT_EQ(Preferences.GetInt("request_notification_authorization"), 1);
}

// Nothing is saved at the end: the first game is killed a frame after the change.
TEST_F(Starting, WhatARunningGameChangesIsThereAtTheNextStart) {
    pid_t first = fork();
    if (first == 0) {
        Run();
        Send(GameEvents::UserAddItem::Create(VItemType::COIN, 45, "level"));
        Send(GameEvents::FinishM3Level::Create(1));
        World::Frame();
        raise(SIGKILL);
    }
    waitpid(first, nullptr, 0);

    Run();
    EXPECT_EQ(VGameRuntime::UserData()->GetCoins(), VGameRuntime::GameConfig()->InitCoin + 45);
    EXPECT_EQ(VGameRuntime::UserData()->GetLevel(), 2);
    EXPECT_EQ(VGameRuntime::UserData()->abTestGroup, VGameRuntime::CurrentABTestGroup());
}

TEST_F(Starting, LogicsWakeOneAFrameInTheirOrder) {
    Scenes::Load("Main");
    World::Frame();
    EXPECT_EQ(Join(Awake(), " "), "VBiExLogic VAdIdfaLogic");
    List<std::string> order;
    while (finished == 0 && Clock::time < 20) {
        World::Frame();
        auto awake = Awake();
        ASSERT_LE(awake.size(), std::max<size_t>(order.size(), 2) + 1);
        if (awake.size() > order.size()) order = awake;
    }
    List<std::string> ours;
    for (auto& name : order)
        if (List<std::string>{"VAdIdfaLogic", "VUserDataLogic", "VEraseLogic", "VConstantWinPalaceLogic"}.Contains(
                name))
            ours.push_back(name);
    EXPECT_EQ(Join(ours, " "), "VAdIdfaLogic VUserDataLogic VEraseLogic VConstantWinPalaceLogic");
    EXPECT_EQ(order.front(), "VBiExLogic");
    for (auto& logic : World::FindAll<VLogicBase>(true)) EXPECT_TRUE(logic->object->Active()) << logic->object->name;
}

TEST_F(Starting, ALogicThatNobodyMakesIsAnError) {
    struct Forgotten : VLogicBase {};
    engine::registerType("VForgottenLogic", [](SceneObject& o) -> Component* { return o.Add<Forgotten>().get(); });
    Run(1);
    EXPECT_TRUE(Logged("VForgottenLogic lacks its LOGIC"));
}

TEST_F(Starting, ANewPlayerSeesAFilmOnce) {
    Preferences.Delete("MoviewPlayedKey");
    Run(10);
    EXPECT_EQ(finished, 0) << "all is loaded, and waits for the film";
    World::Run(2);
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(VGameRuntime::movieJustPlayed());
    EXPECT_FALSE(VGameRuntime::ShouldPlayMovie());
}

TEST_F(Starting, WhoHasSeenEnoughOfTheFilmSkipsIt) {
    Preferences.Delete("MoviewPlayedKey");
    Run(4);
    EXPECT_FALSE(IsShown("跳过"));
    World::Run(2);
    Shot("film");
    TapOn("跳过");
    World::Run(0.1);
    Shot("film_over");
    EXPECT_FALSE(VGameRuntime::ShouldPlayMovie());
    World::Run(4);
    EXPECT_EQ(finished, 1);
}

TEST_F(Starting, WithoutTablesThereIsNoGame) {
    for (std::string file : {"Scenes/Main.yaml", "Dialogs/Main_Login_Dialog.yaml", "theme.json", "pictures.json"})
        Files::Write(dataFolder + "/" + file, *Resources::Text(file));
    for (const char* folder : {"Kit", "Clips"})
        for (const std::string& file : Resources::Below(folder))
            Files::Write(dataFolder + "/" + file, *Resources::Text(file));
    Resources::SetFolder(dataFolder);
    Run();
    EXPECT_EQ(finished, 0);
    EXPECT_TRUE(Logged("Table not found"));
    EXPECT_TRUE(Logged("the game cannot start without row 1"));
}

TEST_F(Starting, WhatTheServerSwitchesOnCountsFromTheLogin) {
    VGameRuntime::server.IsIAPEnabled = VGameRuntime::server.CertificationEnabled = true;
    EXPECT_FALSE(VGameRuntime::IsIAPEnabled() || VGameRuntime::CertificationEnabled());
    VGameRuntime::SetLoggedIn(true);
    EXPECT_TRUE(VGameRuntime::IsIAPEnabled() && VGameRuntime::CertificationEnabled());
    VGameRuntime::SetNicknameEditEnabled(false);
    EXPECT_FALSE(VGameRuntime::NicknameEditEnabled());
}

TEST_F(Starting, ANewTestGroupBringsItsTables) {
    int reloads = 0, calls = 0;
    Count<GameEvents::GroupTableReloaded>(reloads);
    auto count = loose([&] { ++calls; });
    VGameRuntime::SetCurrentABTestGroup(74, count);  // the first: its tables are loaded anyway
    VGameRuntime::SetCurrentABTestGroup(74, count);
    EXPECT_EQ(reloads, 0);
    EXPECT_EQ(calls, 2);
    VGameRuntime::SetCurrentABTestGroup(73, count);
    EXPECT_EQ(reloads, 1);
    VGameRuntime::SetCurrentABTestGroup(74, count, true);
    EXPECT_EQ(calls, 3);
    World::Run(5);
    EXPECT_EQ(reloads, 2);
    EXPECT_EQ(calls, 4);
    EXPECT_EQ(Preferences.GetInt("ABTestPrefKey"), 74);
}
