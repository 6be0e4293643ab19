/*
 * Checks which slot a booster use is reported with: "none" by default, "unlimited" while granted
 * time lasts, "newer" when the current level makes it unlimited.
 */
#include "game/platform/analytics/VBiPlayer.h"
#include "game/playerdata/VM3UserData.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct ThePlayerInAnalytics : LivePlayer {};
}  // namespace

TEST_F(ThePlayerInAnalytics, ABoosterIsReportedAsUnlimitedWhileItIs) {
    const std::string booster = VTableManager::GetBooster().entries[0]->Id;
    auto slot = [&] { return BiEvents::VGB_SendBoosterUseBi::Create("normal", 1, "", booster, 1, 0, false)->slot; };
    EXPECT_EQ(slot(), "none");
    user->m3UserData->IncreaseBoosterUnlimitedTimeStamp(booster, 2);
    EXPECT_EQ(slot(), "unlimited");
    // By now the granted 2 has run out, so the slot falls back to "none".
    World::Run(4);
    EXPECT_EQ(slot(), "none");
    user->m3UserData->SetCurrentLevelBoosterUnlimited(booster, true);
    EXPECT_EQ(slot(), "newer");
}
