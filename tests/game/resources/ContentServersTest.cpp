#include "game/resources/VOTAConfig.h"

struct ContentServers : Game {
    ContentServers() { servers = VOTAConfig::ServerOptions(); }
    static constexpr const char* KEY = VOTAConfig::KEY_LAST_TIME_SUCCESS_ASSET_SERVER;
    List<std::string> servers;
};

TEST_F(ContentServers, TakeTurnsAndTheChosenOneIsRemembered) {
    EXPECT_EQ(VOTAConfig::OTAServer(), servers[0] + "/430/android");
    EXPECT_EQ(VOTAConfig::GetCurrentOTAServerRoot(), servers[0]);
    VOTAConfig::ApplyOTAVersion(431);
    for (size_t next : {1, 2, 0, 1}) {
        VOTAConfig::SwitchOTAServerRoot();
        EXPECT_EQ(VOTAConfig::OTAServer(), servers[next] + "/431/android");
        EXPECT_EQ(Preferences.GetString(KEY), servers[next]);
    }
}

TEST_F(ContentServers, OneThatIsNoLongerThereStaysUntilItFails) {
    Preferences.SetString(KEY, "https://old/home/ota");
    VOTAConfig::ApplyOTAVersion(430);
    EXPECT_EQ(VOTAConfig::OTAServer(), "https://old/home/ota/430/android");
    VOTAConfig::SwitchOTAServerRoot();
    EXPECT_EQ(VOTAConfig::GetCurrentOTAServerRoot(), servers[1]);
}
