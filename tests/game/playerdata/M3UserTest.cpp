#include "game/playerdata/VM3UserData.h"

#include "tests/game/playerdata/Player.h"

using namespace VMatch3;

TEST_F(Player, SpendsBoosters) {
    auto& m3 = *user->m3UserData;
    std::string told;
    m3.BoosterChangeEvent +=
        loose([&](const std::string& id, int change) { told += id + std::to_string(change) + " "; });
    m3.AddBoosterCount("in_shuffle", 3);
    EXPECT_FALSE(m3.CostBooster("in_shuffle", 4));
    EXPECT_TRUE(m3.CostBooster("in_shuffle", 2));
    EXPECT_EQ(m3.GetBoosterCount("in_shuffle"), 1);
    EXPECT_EQ(told, "in_shuffle3 in_shuffle-2 ");

    EXPECT_EQ(m3.BoosterUnilimtedTime("in_shuffle"), "00:00");
    m3.IncreaseBoosterUnlimitedTimeStamp("in_shuffle", 60);
    m3.IncreaseBoosterUnlimitedTimeStamp("in_shuffle", 60);
    Clock::upTime += 119;
    EXPECT_TRUE(m3.ifBoosterUnlimted("in_shuffle"));
    Clock::upTime += 1;
    EXPECT_FALSE(m3.ifBoosterUnlimted("in_shuffle"));
}

TEST_F(Player, FailsAtOneLevelAtATime) {
    auto& m3 = *user->m3UserData;
    m3.StartLevel(7);
    EXPECT_EQ(m3.IncreaseLevelFail(7), 1);
    EXPECT_EQ(m3.IncreaseLevelFail(8), 1);
    m3.IncreaseWinCount();
    m3.IncreaseWinCount();
    EXPECT_EQ(m3.GetFailCountTotal(), -1) << "each win takes one back";
    for (int level : {7, 0, 9}) m3.SetMasterFailedLevel(level);
    EXPECT_EQ(m3.lastMasterFailedLevel, 7);
}

TEST_F(Player, LeavesALevelBehindWhenItIsFinished) {
    auto& m3 = *user->m3UserData;
    m3.StartLevel(7);
    m3.SetIntroFinished(7);
    m3.IncreaseLevelFail(7);
    m3.StartLevel(7);
    EXPECT_TRUE(m3.IsIntroFinished(7)) << "the second try teaches nothing again";
    EXPECT_EQ(m3.GetPlayCount(7), 1);
    EXPECT_EQ(m3.GetPlayCount(8), 0);
    m3.replaceLevel = "break_7";
    m3.LevelFinish(7);
    EXPECT_EQ(m3.GetPlayCount(7), 0);
    EXPECT_EQ(*m3.replaceLevel, "");
}

TEST_F(Player, FailuresAreCountedByTheDay) {
    int today = VM3LevelPlayInfo::GetTimeId();
    Clock::SetUtc(DateTime::Of(2026, 1, 1, 20));  // 4 in the morning of the 2nd, here
    EXPECT_EQ(VM3LevelPlayInfo::GetTimeId(), today + 1);
    struct {
        int since, window;
        List<int> before, after;
    } cases[] = {
        {10, 3, {2, 1}, {0, 0, 0}},         {2, 3, {2, 1, 4}, {4, 0, 0}}, {1, 3, {2}, {2, 0}},
        {1, 2, {1, 2, 3, 4}, {2, 3, 4, 0}}, {today, 0, {}, {0}},          {0, 3, {2, 1}, {2, 1}},
    };
    for (auto& c : cases) {
        VM3LevelPlayInfo info;
        info._lastPlayTimeId = today + 1 - c.since;
        info.lastFewDayFailedCount = c.before;
        info.PlayLevel(c.window);
        info.PlayLevel(c.window);
        EXPECT_EQ(info.lastFewDayFailedCount, c.after) << c.since;
    }
}

TEST_F(Player, WhatALevelCostIsAddedUp) {
    Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_IN_SHUFFLE_CONSUME_RATIO", "0.5"}}});
    Fill(VTableManager::GetBooster(), {{{"ID_ID", "in_one_erase"}, {"ID_BUY_PRICE", "90"}, {"ID_BUY_NUM", "3"}},
                                       {{"ID_ID", "in_shuffle"}, {"ID_BUY_PRICE", "25"}}});
    auto& all = user->m3UserData->statisticsInfo;
    all.UserBooster(VGameMode::NORMAL, "in_one_erase", 2);
    all.UserBooster(VGameMode::NORMAL, "in_shuffle", 1);
    all.UserBooster(VGameMode::PALACE, "in_shuffle", 1);
    all.LevelContinue(VGameMode::NORMAL, 100);
    EXPECT_EQ(all.GetLevelPlayInfo(VGameMode::NORMAL)->consumeScore, 60 + 12 + 100);
    EXPECT_FALSE(all.GetLevelPlayInfo(VGameMode::PALACE));
}
