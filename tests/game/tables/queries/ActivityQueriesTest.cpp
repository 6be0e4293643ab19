#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableAdsVideo.h"
#include "game/tables/defs/VTableFeature.h"
#include "standin/device/Device.h"
#include "tests/game/activities/pet/GivePet.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/Player.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct ActivityQuery : Player {
    static std::string Ids(const auto& rows) {
        std::string ids;
        for (auto row : rows) ids += std::to_string(row->Id) + " ";
        return ids;
    }
};

TEST_F(ActivityQuery, QuestsWithVideosAreForChannelsThatHaveThem) {
    Fill(Tables::GetDailyQuest(), {{{"ID_ID", "1"}, {"ID_SHOW_LEVEL", "9"}},
                                   {{"ID_ID", "2"}, {"ID_RV_SWITCH", "1"}},
                                   {{"ID_ID", "3"}, {"ID_RV_SWITCH", "2"}},
                                   {{"ID_ID", "4"}, {"ID_RV_SWITCH", "3"}}});
    Device().channel = "HuaWei";  // it shows no adverts
    EXPECT_EQ(Ids(Query::GetDailyTasks()), "1 3 ");
    EXPECT_EQ(Ids(Query::GetDailyTasksForLevel()), "3 ");
    Device().channel = "Official";
    Query::Reset();
    EXPECT_EQ(Ids(Query::GetDailyTasks()), "1 3 ");  // a running game keeps its quests
    QueryCaches::kept = {};
    EXPECT_EQ(Ids(Query::GetDailyTasks()), "1 2 ");
}

TEST_F(ActivityQuery, SomeChestsDependOnThePetRoom) {
    auto chest = [](const char* id, const char* type, const char* limit, const char* points) {
        return Cells{{"ID_ID", id}, {"ID_TYPE", type}, {"ID_RECEIVE_LIMIT", limit}, {"ID_REQUEST_NUM", points}};
    };
    Fill(Tables::GetQuestActivityReward(),
         {chest("1", "daily", "0", "99999"), chest("2", "daily", "1", "20"), chest("3", "daily", "2", "20"),
          chest("4", "daily", "3", "20"), chest("6", "weekly", "0", "30"), chest("5", "weekly", "0", "10")});
    Fill(Tables::GetFeature(), {{{"ID_ID", "1"}, {"ID_IS_LOGIN_PET", "1"}}});
    EXPECT_EQ(Ids(Query::GetDailyActivityChestItems()), "1 3 ");
    UseSmallWorld();
    GivePet();
    EXPECT_EQ(Ids(Query::GetDailyActivityChestItems()), "1 2 ");
    EXPECT_EQ(Ids(Query::GetWeeklyActivityChestItems()), "6 5 ");
    EXPECT_EQ(Query::GetSmallestDailyChest()->Id, 5) << "of any type";
}

TEST_F(ActivityQuery, OfAChainOfAchievementsTheOpenStageIsShown) {
    auto row = [](const char* id, const char* order, const char* chain, const char* param, const char* hidden = "0") {
        return Cells{{"ID_ID", id},       {"ID_ORDER", order},   {"ID_TYPE", "1"}, {"ID_TYPE_CONSTANT", chain},
                     {"ID_PARAM", param}, {"ID_IS_HIDE", hidden}};
    };
    Fill(Tables::GetAchievement(), {row("1", "2", "5", "20"), row("2", "2", "5", "10"), row("3", "1", "0", "1"),
                                    row("4", "1", "0", "2"), row("5", "3", "0", "1", "1")});
    auto& record = *user->AchievementData;
    EXPECT_EQ(Ids(Query::GetFilterSameTypeAchievementList()), "3 4 2 ");
    record.FromJsonString(R"({"_claimeds":[2,3]})");
    EXPECT_EQ(Ids(Query::GetFilterSameTypeAchievementList()), "3 4 1 ");
    record.FromJsonString(R"({"_claimeds":[1,2,3]})");
    record.AddAchievementData(VAchievementHelper::ConvertAchievementType(1, 0), 1, false);  // reaches the hidden one
    EXPECT_EQ(Ids(Query::GetFilterSameTypeAchievementList()), "3 4 1 5 ");
    EXPECT_EQ(Ids(Query::GetAchievementEntryListOfType(1)), "2 1 ");
    EXPECT_EQ(Ids(Query::GetAchievementEntryListOfType(3)), "3 ");
    EXPECT_EQ(Ids(Query::GetAchievementEntryListOfType(9)), "");
}

TEST_F(ActivityQuery, EventsByTheirTag) {
    auto event = [](const char* id, const char* tag, const char* param, const char* works, const char* level) {
        return Cells{{"ID_ID", id},         {"ID_EVENT_PARAM", tag}, {"ID_EVENT_PARAM2", param},
                     {"ID_IS_WORK", works}, {"ID_LEVEL", level},     {"ID_SHOW_LEVEL", level}};
    };
    Fill(Tables::GetEvent(), {event("1", "tournament", "7", "1", "30"), event("2", "tournament", "7;", "0", "10"),
                              event("3", "battle_pass", "", "2", "5")});
    Fill(Tables::GetBeginnerEvent(), {{{"ID_ID", "1"}, {"ID_EVENT_PARAM", "tournament"}, {"ID_LEVEL", "20"}},
                                      {{"ID_ID", "2"}, {"ID_PRE_EVENT", "1"}, {"ID_LEVEL", "25"}}});
    EXPECT_EQ(Ids(Query::GetEventsOfType("tournament")), "1 ");
    EXPECT_EQ(Query::GetFirstDivisionTournamentEventId(), 2);
    EXPECT_EQ(Query::GetFirstBattlePassEvent()->Id, 3);
    EXPECT_EQ(Query::GetMinShowLevelForEventType("tournament"), 30);
    EXPECT_EQ(Query::GetMinOpenLevelForEventType("tournament"), 20);
    EXPECT_EQ(Query::GetMinOpenLevelForEventType("battle_pass"), -1);
    EXPECT_EQ(Query::GetMinOpenLevelForBeginnerEvent(), 20);
    EXPECT_EQ(Query::FindAfterBeginnerEvent(1)->Id, 2);
}

TEST_F(ActivityQuery, TheFirstLevelWithAdverts) {
    Fill(Tables::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_SHOW_AD_LEVEL", "30"}}});
    EXPECT_EQ(Query::MinAdLevel(), 30);
    Fill(Tables::GetAdsVideo(),
         {{{"ID_ID", "a"}, {"ID_UNLOCK_LEVEL", "40"}}, {{"ID_ID", "b"}, {"ID_UNLOCK_LEVEL", "12"}}});
    EXPECT_EQ(Query::MinAdLevel(), 12);
    Device().channel = "HuaWei";  // it shows no adverts
    EXPECT_EQ(Query::MinAdLevel(), 99999);
}

TEST_F(ActivityQuery, SmallLookups) {
    Fill(Tables::GetChest(), {{{"ID_ID", "1"}, {"ID_ICON_OPEN", "open"}, {"ID_ICON_CLOSE", "closed"}}});
    auto image = Add<Image>();
    Query::ShowChestIcon(true, 1, image, false);
    Query::ShowChestIcon(false, 2, image, false);
    EXPECT_EQ(image->Shown(), "open");

    Fill(Tables::GetMonthlySignIn(), {{{"ID_ID", "1"}, {"ID_YEAR", "2026"}, {"ID_MONTH", "1"}},
                                      {{"ID_ID", "2"}, {"ID_YEAR", "2026"}, {"ID_MONTH", "2"}}});
    EXPECT_EQ(Query::GetMonthlySignInCfg(2026, 2)->Id, 2);
    EXPECT_EQ(Query::GetMonthlySignInCfg(2027, 2)->Id, 1);
    EXPECT_TRUE(Logged("Cannot find any monthly sign in config matches year 2027 and month 2"));

    Fill(Tables::GetCumulativeReward(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "a"}}, {{"ID_ID", "2"}, {"ID_TYPE", "b"}}, {{"ID_ID", "3"}, {"ID_TYPE", "a"}}});
    EXPECT_EQ(Query::GetCumulativeEntryIndexByType(Tables::GetCumulativeRewardByID(3)), 1);
}
