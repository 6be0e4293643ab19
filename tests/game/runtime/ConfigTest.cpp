#include "engine/io/Files.h"
#include "game/runtime/VGameConfig.h"

TEST_F(Game, TheDeploymentReplacesPlaceholders) {
    Resources::SetFolder(dataFolder + "/content");
    Files::Write(dataFolder + "/content/config/deployment.json",
                 R"({"WX_APP_ID": "wx1", "QQ_GROUP_ID": "1", "LuxInfoMap": {"Official": {"appId": "77"}}})");
    Files::Write(
        dataFolder + "/deployment.json",
        R"({"WX_APP_ID": "wx2", "MainServerListCfg": ["https://a", "https://b"], "BIServer": [31337], "Typo": "42424"})");
    VGameConfig::Load();
    EXPECT_EQ(VGameConfig::WX_APP_ID, "wx2");
    EXPECT_EQ(VGameConfig::QQ_GROUP_ID, "1");
    EXPECT_EQ(VGameConfig::GetLuxAppId(), "77");
    EXPECT_EQ(VGameConfig::BIServer, "https://events.invalid");
    EXPECT_TRUE(Logged("BIServer has an unfit value"));
    EXPECT_TRUE(Logged("nothing is named Typo"));
    for (const char* secret : {"31337", "42424", "wx2"}) EXPECT_FALSE(Log::Has(secret)) << secret;

    EXPECT_EQ(VGameConfig::IAPServer(), "https://a/v1/iap");
    EXPECT_TRUE(VGameConfig::MainServerList.Next());
    EXPECT_EQ(VGameConfig::IAPServer(), "https://b/v1/iap");
}

TEST_F(Game, AServerListRemembersWhatWorked) {
    URLList list("url", {"a", "b", "c"});
    List<std::string> changes;
    URLList watched("url", {"a", "b", "c"}, loose([&](std::string url) { changes.push_back(url); }));
    EXPECT_EQ(list.Url(), "a");
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(watched.Next());
    EXPECT_EQ(changes, (List<std::string>{"b", "c", "a", "b"}));
    watched.Save();
    list.Load();
    EXPECT_EQ(list.Url(), "b");
    URLList shrunk("url", {"a"});
    shrunk.Load();
    EXPECT_EQ(shrunk.Url(), "a");
    EXPECT_FALSE(shrunk.Next());
}
