// Phones end what they have in the background without a word.
#include "engine/scene/Application.h"
#include "game/platform/analytics/VTrackingBiCache.h"
#include "game/runtime/VGameSettings.h"
#include "tests/RealGame.h"

struct Leaving : RealGame {
    std::string ReportsThatWait() const {
        VTrackingBiCache reports(dataFolder + "/biCacheNew", true);
        reports.Load();
        return reports.MakeRecordData();
    }
};

TEST_F(Leaving, NothingIsLostThatHeHasJustDone) {
    EarlierRun([] {
        Start();
        World::Run(3);
        VGameSettings::Instance()->SetNotificationEnabled(false);  // else planning them saves the settings
        VGameSettings::Instance()->SetMusicEnabled(false);
        Player().ModifyCoins(777 - Player().GetCoins(), true);
        Application::paused(true);
    });
    EXPECT_NE(ReportsThatWait().find("online_time"), std::string::npos);
    Start();
    EXPECT_FALSE(VGameSettings::Instance()->musicEnabled());
    EXPECT_EQ(Player().GetCoins(), 777);
}
