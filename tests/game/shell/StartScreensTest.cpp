#include "engine/scene/Application.h"
#include "engine/ui/CanvasGroup.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/shell/start/StorePage.h"
#include "game/shell/start/VMainEditionErrorDialog.h"
#include "game/shell/start/VMainLoadingDialog.h"
#include "game/shell/start/VMainSplashDialog.h"
#include "game/shell/start/VMainVersionUpdateDialog.h"
#include "game/shell/start/VersionUpdate.h"
#include "game/ui/VUIManager.h"
#include "standin/device/Device.h"
#include "tests/Looks.h"

struct StartScreens : Game {};

TEST_F(StartScreens, TheLogosStandUntilTheGameIsBehindThem) {
    Preferences.SetInt("MoviewPlayedKey", 1);
    Scenes::Load("Splash");
    auto splash = World::Find<VMainSplashDialog>();
    World::Run(1);
    EXPECT_GT(splash->object->Find("logo")->Get<CanvasGroup>()->alpha, 0.99f);
    ExpectUsable(splash);
    World::Run(0.9);
    EXPECT_EQ(Scenes::Active(), "Splash");
    World::Run(0.3);
    EXPECT_EQ(Scenes::Active(), "Main");
    EXPECT_TRUE(splash && VUIManager::HasLoginUI());
    EXPECT_LT(VUIManager::Instance()->object->SiblingIndex(), splash->object->SiblingIndex())
        << "the logos fade out over the game";
    World::Run(0.6);
    EXPECT_FALSE(splash);
}

TEST_F(StartScreens, AChannelWithoutALogoIsNotWaitedFor) {
    Preferences.SetInt("MoviewPlayedKey", 1);
    Device().channel = "Bilibili";
    Scenes::Load("Splash");
    World::Run(2.2);
    EXPECT_EQ(Scenes::Active(), "Main");
}

// What a player sees of the real start, second by second.
TEST_F(StartScreens, FromTheLogosToTheEndOfTheBar) {
    Logged("DelayDiff: LoadFromLocal");
    Logged("Load local userdata error: cannot read");  // a first start
    Preferences.SetInt("MoviewPlayedKey", 1);          // the film would cover all this
    bool loginBegan = false;
    VEventManager::Instance()->Listen<GameEvents::StartLogin>([&](auto&) { loginBegan = true; });
    Scenes::Load("Splash");
    World::Run(1.5);
    Shot("start_logos");
    ExpectUsable(World::Find<VMainSplashDialog>());
    EXPECT_FALSE(IsShown("正在布置房间"));

    World::Run(1.5);
    ASSERT_TRUE(VUIManager::HasLoginUI());
    Ref<SceneObject> login = VUIManager::FindLoadingUI()->object;
    Ref<Image> bar = login->FindBelow<Image>("progressBar");
    EXPECT_TRUE(IsShown("正在布置房间") && IsShown("适龄提示") && login->FindBelow("sprLogo")->Active());
    EXPECT_FALSE(IsShown("跳过") || IsShown("游客登录"));
    EXPECT_TRUE(bar->fill > 0 && bar->fill < 0.9f) << bar->fill;

    bool sawTip = false;
    for (int frame = 0; bar->fill < 1; ++frame) {
        ASSERT_LT(frame, 1200) << "the bar stands at " << bar->fill;
        EXPECT_FALSE(loginBegan);
        float before = bar->fill;
        World::Frame();
        EXPECT_GE(bar->fill, before);
        if (frame % 20 != 0) continue;
        ExpectUsable(VUIManager::FindLoadingUI());
        sawTip |= IsShown("小提示：四个连成一线，会变出一枚火箭！");
    }
    EXPECT_TRUE(IsShown("100%"));
    Shot("start_bar");
    EXPECT_TRUE(sawTip);
    ExpectUsable(VUIManager::FindLoadingUI());
    World::Run(3);
    EXPECT_TRUE(loginBegan);
}

TEST_F(StartScreens, AsksForNewVersionsWithTheValuesOfNow) {
    LoadTexts();
    VJson::VersionUpdateRequest request;
    auto user = Own<VUserData>::Make();
    user->BecomeCurrent();
    EXPECT_EQ(PrintJson(request.WriteJson()),
              R"({"language":"chs","params":{"platform":"ANDROID","group":"0","native_version":"112",)"
              R"("is_end_level":"0","is_last_room":"0"}})");
    user->SetFinishedLevel(100000);
    EXPECT_EQ(request.WriteJson()["params"]["is_end_level"], "1");
    EXPECT_EQ(request.WriteDebugJson()["params"]["is_last_event_room"], "0");
}

TEST_F(StartScreens, ReadsWhatTheServerSaysOfNewVersions) {
    using Type = VJson::VersionUpdateContent::UpdateType;
    VJson::VersionUpdateContent content;
    content.FromJson(
        ParseJson(R"({"version_update_title": "新版本", "version_update_content": "一\\\\n二", "update_type": "2",
        "update_rewards": [{"id": 3, "count": "5"}, {"id": 4}, {"id": "6", "count": "x"}]})"));
    EXPECT_EQ(content.update_type, Type::MUST_UPDATE);
    EXPECT_EQ(content.version_update_content, "一\n二");
    ASSERT_EQ(content.update_rewards.size(), 2u);
    EXPECT_EQ(content.update_rewards[0].count, 5);
    EXPECT_EQ(content.update_rewards[1].count, 0);
    content.FromJson(ParseJson(R"({"update_type": "NONE", "update_rewards": "none"})"));
    EXPECT_TRUE(content.update_rewards.empty());
    for (auto wrong : {R"({"update_type": "must_update"})", "{}"})
        EXPECT_THROW(content.FromJson(ParseJson(wrong)), Error);
}

TEST_F(StartScreens, OffersTheUpdateWithOrWithoutAReward) {
    LoadTexts();
    VJson::VersionUpdateContent content;
    content.version_update_title = "新版本";
    content.version_update_content = "更多房间等你布置\n新增 50 个关卡，修复了一些问题";
    for (auto name : {"Main_Recommend_Update_Dialog", "Main_Compel_Update_Dialog"})
        for (bool rewarded : {false, true}) {
            content.update_rewards = rewarded ? List<VJson::reward>{{1, 5}} : List<VJson::reward>{};
            VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
            auto d = VUIManager::PushDialog<VMainVersionUpdateDialog>(name, {.isTop = true});
            d->SetShowInfo(content);
            World::Run(0.5);
            Shot(Format("{0}_{1}", name, rewarded ? "reward" : "plain"));
            ExpectUsable(d);
            EXPECT_TRUE(IsShown("新版本") && IsShown(content.version_update_content) && IsShown("更新"));
            EXPECT_EQ(IsShown("x5"), rewarded);
            VUIManager::OnBackKey();
            const bool isForced = name == std::string("Main_Compel_Update_Dialog");
            EXPECT_EQ(VUIManager::IsDialogShow(d), isForced);
            VUIManager::ClearDialogs();
            World::Run(0.5);
        }
}

// The address comes from the server.
TEST_F(StartScreens, OpensPagesAndStoresOnly) {
    LoadTexts();
    std::string opened;
    Application::openUrl = loose([&](const std::string& url) { opened = url; });
    auto d = VUIManager::PushDialog<VMainEditionErrorDialog>(VMainEditionErrorDialog::TemplateName);
    VUIManager::OnBackKey();
    World::Run(0.5);
    Shot("edition");
    ExpectUsable(d);
    EXPECT_TRUE(IsShown("你的存档来自更新的版本。\n请到应用商店更新游戏，进度不会丢失。"));
    EXPECT_FALSE(d->object->FindBelow("OnClose")) << "there is no way around it";
    for (auto [url, opens] : {std::pair{"https://game.example/get", true},
                              {"HTTP://game.example", true},
                              {"market://details?id=x", true},
                              {"", false},
                              {"file:///etc/passwd", false},
                              {"-e https://x", false},
                              {"https", false}}) {
        opened = "";
        VGameConfig::ShopUpdateUrl = url;
        EXPECT_TRUE(Press(d->object, "ClickUpdate"));
        EXPECT_EQ(opened, opens ? url : "") << url;
    }
    KnowStorePage("https://game.example/new");
    VGameConfig::ShopUpdateUrl = "";  // as in a later run, which ends here before its login
    Press(d->object, "ClickUpdate");
    EXPECT_EQ(opened, "https://game.example/new");
}

TEST_F(StartScreens, TheLoadingDialogClosesWhenItIsFull) {
    auto d = VUIManager::PushDialog<VMainLoadingDialog>("Main_Loading_Dialog");
    d->OnProgress(0.5f);
    World::Run(0.5);
    Shot("loading");
    ExpectUsable(d);
    EXPECT_TRUE(VUIManager::IsDialogShow(d));
    d->OnProgress(1);
    World::Frame();
    EXPECT_TRUE(VUIManager::IsDialogShow(d));
    World::Frame();
    EXPECT_FALSE(VUIManager::IsDialogShow(d));
}
