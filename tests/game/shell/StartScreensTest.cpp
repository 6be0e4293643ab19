#include "engine/scene/Application.h"
#include "engine/ui/CanvasGroup.h"
#include "game/runtime/VGameConfig.h"
#include "game/shell/start/VMainEditionErrorDialog.h"
#include "game/shell/start/VMainLoadingDialog.h"
#include "game/shell/start/VMainSplashDialog.h"
#include "game/shell/start/VMainVersionUpdateDialog.h"
#include "game/shell/start/VersionUpdate.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"

struct StartScreens : Game {};

TEST_F(StartScreens, TheLogosStandUntilTheGameIsBehindThem) {
    Preferences.SetInt("MoviewPlayedKey", 1);
    Scenes::Load("Splash");
    auto splash = World::Find<VMainSplashDialog>();
    World::Run(1);
    EXPECT_GT(splash->object->Find("logo")->Get<CanvasGroup>()->alpha, 0.99f);
    ExpectTidy();
    World::Run(0.9);
    EXPECT_EQ(Scenes::Active(), "Splash");
    World::Run(0.3);
    EXPECT_EQ(Scenes::Active(), "Main");
    EXPECT_TRUE(splash && VUIManager::HasLoginUI());
    EXPECT_LT(VUIManager::Instance()->object->SiblingIndex(), splash->object->SiblingIndex()) << "it fades out over it";
    World::Run(0.6);
    EXPECT_FALSE(splash);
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
    VJson::VersionUpdateContent content;
    content.version_update_title = "新版本", content.version_update_content = "更多房间等你布置";
    for (auto name : {"Main_Recommend_Update_Dialog", "Main_Compel_Update_Dialog"})
        for (bool rewarded : {false, true}) {
            content.update_rewards = rewarded ? List<VJson::reward>{{1, 5}} : List<VJson::reward>{};
            auto d = VUIManager::PushDialog<VMainVersionUpdateDialog>(name);
            d->SetShowInfo(content);
            World::Run(0.5);
            ExpectTidy();
            EXPECT_TRUE(IsShown("新版本") && IsShown("更多房间等你布置"));
            VUIManager::OnBackKey();
            bool forced = name[5] == 'C';
            EXPECT_EQ(VUIManager::IsDialogShow(d), forced);
            VUIManager::ClearDialogs();
            World::Run(0.5);
        }
}

// The address comes from the server.
TEST_F(StartScreens, OpensPagesAndStoresOnly) {
    std::string opened;
    Application::openUrl = loose([&](const std::string& url) { opened = url; });
    auto d = VUIManager::PushDialog<VMainEditionErrorDialog>(VMainEditionErrorDialog::TemplateName);
    VUIManager::OnBackKey();
    World::Run(0.5);
    ExpectTidy();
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
}

TEST_F(StartScreens, TheLoadingDialogClosesWhenItIsFull) {
    auto d = VUIManager::PushDialog<VMainLoadingDialog>("Main_Loading_Dialog");
    d->OnProgress(0.5f);
    World::Run(0.1);
    EXPECT_TRUE(VUIManager::IsDialogShow(d));
    d->OnProgress(1);
    World::Frame();
    EXPECT_TRUE(VUIManager::IsDialogShow(d));
    World::Frame();
    EXPECT_FALSE(VUIManager::IsDialogShow(d));
}
