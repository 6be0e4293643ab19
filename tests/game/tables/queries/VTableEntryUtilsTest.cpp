#include "game/tables/queries/VTableEntryUtils.h"

#include "game/activities/VActivityLogic.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/playerdata/Player.h"

using Utils = VTableEntryUtils;
namespace Tables = VTableManager;

struct HeadDecorations : Player {};

TEST_F(HeadDecorations, AreShownWhileTheirEventRuns) {
    auto picture = [](const char* id, const char* type, const char* param) {
        return Cells{{"ID_ID", id}, {"ID_TYPE", type}, {"ID_TYPE_PARAM", param}};
    };
    Fill(Tables::GetHeadSculpture(),
         {picture("1", "normal", ""), picture("2", "festival", "spring"), picture("3", "festival", ""),
          picture("4", "battle_pass", "7"), picture("5", "battle_pass", "8")});
    auto shown = [] {
        std::string ids;
        for (auto row : Tables::GetHeadSculpture().entries)
            if (Utils::IsInDisplay(row)) ids += std::to_string(row->Id) + " ";
        return ids;
    };
    EXPECT_EQ(shown(), "1 ");
    GameDate now = GameDate::Now();
    RunFestival("spring", now, now);
    EXPECT_EQ(shown(), "1 2 ");
    RunFestival("spring", now.AddSeconds(1), now.AddSeconds(1));
    EXPECT_EQ(shown(), "1 ");

    Fill(Tables::GetEvent(),
         {{{"ID_ID", "6"}, {"ID_EVENT_PARAM", "battle_pass"}, {"ID_EVENT_PARAM2", "7"}, {"ID_BEGINNER_COEXIST", "1"}}});
    EXPECT_EQ(shown(), "1 ");
    now = GameDate::Now();
    SetPeriod(6, now.AddDays(-1), now.AddDays(1));
    VActivityLogic::InitActivityData();
    EXPECT_EQ(shown(), "1 4 ");
}

TEST_F(HeadDecorations, AFrameComesAfterTheOneBeforeIt) {
    Fill(Tables::GetHeadFrame(),
         {{{"ID_ID", "1"}, {"ID_PRE_HEAD_FRAME", "-1"}},
          {{"ID_ID", "2"}, {"ID_PRE_HEAD_FRAME", "1"}, {"ID_UNLOCK_LEVEL", "2"}},
          {{"ID_ID", "3"}, {"ID_PRE_HEAD_FRAME", "1"}, {"ID_IS_DEFAULT", "1"}, {"ID_UNLOCK_LEVEL", "1"}},
          {{"ID_ID", "4"}, {"ID_PRE_HEAD_FRAME", "99"}}});
    for (auto [id, free] : {std::pair(1, true), {2, false}, {3, true}, {4, true}, {5, false}})
        EXPECT_EQ(Utils::IsPreGet(Tables::GetHeadFrameByID(id)), free) << id;
    user->headIconManagerData->Add(VDecoratorType::HeadFrame, 1);
    EXPECT_TRUE(Utils::IsPreGet(Tables::GetHeadFrameByID(2)));
    EXPECT_FALSE(Utils::IsUnlock(Tables::GetHeadFrameByID(2)));
    EXPECT_TRUE(Utils::IsUnlock(Tables::GetHeadFrameByID(3)));
    EXPECT_FALSE(Utils::IsUnlock(Tables::GetHeadFrameByID(5)));
}

TEST_F(Game, APlaceOfATournamentNamesItsChestsInTurn) {
    Fill(Tables::GetTournament(), {{{"ID_ID", "1"}, {"ID_CHEST_1", "3;x; 5 ;7"}, {"ID_CHEST_2", "_null"}}});
    auto row = Tables::GetTournamentByID(1);
    EXPECT_EQ(Utils::GetChestListByIndex(row, 0), (List<int>{3, 5, 7}));
    for (int index : {1, 2, 10, -1}) EXPECT_TRUE(Utils::GetChestListByIndex(row, index).empty()) << index;
    struct {
        int index, chest;
        bool lastForMore;
        int id;
    } cases[] = {{0, 0, false, 3}, {0, 7, false, -1}, {0, 7, true, 7}, {0, -1, true, -1}, {1, 0, true, -1}};
    for (auto& c : cases)
        EXPECT_EQ(Utils::GetChestByIndexAndChestIndex(row, c.index, c.chest, c.lastForMore), c.id) << c.chest;
    EXPECT_EQ(Utils::GetOneChestByIndex(row, 0), 3);
}
