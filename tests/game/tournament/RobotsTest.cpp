#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableRobot.h"
#include "game/tournament/VTourRankDataTool.h"
#include "game/tournament/VTournamentData.h"
#include "tests/Looks.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
constexpr int64_t OPEN = 1'772'600'000, HOUR = 3600, CLOSE = OPEN + 72 * HOUR;

// Beside the player are five robots of a kind that scores 10 to 12 every one or two hours, ten times at most, and four
// who have not begun.
struct Robots : LivePlayer {
    Robots() {
        Fill(VTableManager::GetRobot(), {{{"ID_ID", "1"},
                                          {"ID_SCORE_CHANGE_LATEST_TIME", "72"},
                                          {"ID_SCORE_CHANGE_INTERVAL_MIN", "60"},
                                          {"ID_SCORE_CHANGE_INTERVAL_MAX", "120"},
                                          {"ID_SCORE_CHANGE_MAX_TIMES", "10"},
                                          {"ID_SCORE_MIN", "10"},
                                          {"ID_SCORE_MAX", "12"}}});
        Fill(VTableManager::GetTournament(), {{{"ID_ID", "1"},
                                               {"ID_TYPE", "common"},
                                               {"ID_PALYER_NUM", "10"},
                                               {"ID_ROBOT_ID_1", "1"},
                                               {"ID_ROBOT_NUM_1", "5"}}});
    }
    Shared<UIRankData> ListAt(int64_t now, int64_t ownScore = 25,
                              std::optional<VTourRankDataTool::Rules::Limit> limit = {}) const {
        auto own = Shared<UIRankItemData>::Make(user->GetUserId(), ownScore, 0);
        auto list = Shared<UIRankData>::Make("a", "b", 0, UIRankData::Rows{own}, OPEN, CLOSE);
        VTourRankDataTool::FillRankListWithRobot(*list, VTableManager::GetTournamentByID(1),
                                                 {.now = now, .limit = limit});
        return list;
    }
    static std::string Names(const UIRankData& list) {
        Set<std::string> names;
        for (const auto& row : list.rankList) names.Add(Format("{0} {1}", row->userName, row->iconId));
        std::string all;
        List<std::string> sorted(names.begin(), names.end());
        std::ranges::sort(sorted);
        for (const auto& name : sorted) all += name + ";";
        return all;
    }
    static int64_t Best(const UIRankData& list) { return list.rankList[0]->score; }
};
}  // namespace

TEST_F(Robots, PlayOnAsTimeGoesByAndStopAtTheEnd) {
    const auto first = ListAt(OPEN), later = ListAt(OPEN + 5 * HOUR), end = ListAt(CLOSE),
               after = ListAt(CLOSE + 99 * HOUR);
    EXPECT_EQ(first->selfRank, 1);
    EXPECT_EQ(Best(*first), 25);
    EXPECT_GE(Best(*later), 30);
    EXPECT_GT(Best(*end), Best(*later));
    EXPECT_LE(Best(*end), 120);
    EXPECT_EQ(end->selfRank, 6);
    for (const auto& list : {first, later, end, after}) {
        ASSERT_EQ(list->rankList.Count(), 10);
        EXPECT_EQ(Names(*list), Names(*first)) << "the same ones at any time";
        for (int i = 0; i < 10; ++i) EXPECT_EQ(list->rankList[i]->rank, i + 1);
        EXPECT_TRUE(std::ranges::is_sorted(list->rankList, std::greater{}, [](const auto& row) { return row->score; }));
    }
    for (int i = 0; i < 10; ++i) EXPECT_EQ(after->rankList[i]->score, end->rankList[i]->score);
}

TEST_F(Robots, LetABeginnerWin) {
    const auto list = ListAt(CLOSE, 60, VTourRankDataTool::Rules::Limit{30, 60});
    EXPECT_EQ(list->selfRank, 1);
    EXPECT_GT(list->rankList[1]->score, 30);
}

TEST_F(Robots, InARaceOneMeetsThoseWhoJoinedNextToOne) {
    auto row = VTableManager::GetTournamentByID(1);  // ten players, of whom five are robots
    auto listOf = [this](int ownOrder) {
        auto list = Shared<UIRankData>::Make("a", "b", 0, UIRankData::Rows(), OPEN, CLOSE);
        for (int order = 1; order <= 12; ++order) {
            const std::string uid = order == ownOrder ? user->GetUserId() : Format("p{0}", order);
            list->rankList.push_back(Shared<UIRankItemData>::Make(uid, 0, 12 - order));
            list->rankList.back()->joinOrder = order;
        }
        return list;
    };
    auto orders = [](const UIRankData& list) {
        std::string all;
        for (const auto& each : list.rankList) all += std::to_string(each->joinOrder) + " ";
        return all;
    };
    auto list = listOf(7);
    VTourRankDataTool::FixRaceTour(*list, row);
    EXPECT_EQ(orders(*list), "10 9 8 7 6 ");
    EXPECT_EQ(list->selfRank, 4);
    list = listOf(7);
    for (auto& each : list->rankList) each->joinOrder += 3;
    VTourRankDataTool::FixRaceTour(*list, row);
    EXPECT_EQ(orders(*list), "13 12 11 10 9 ") << "they stay the same";
}

// Points of half an hour a day, as `levels 25 contests` tells them.
TEST_F(LivePlayer, MadeUpOpponentsLeaveEveryPlayerSomethingToWin) {
    constexpr int64_t DAY = 24 * HOUR;
    constexpr int lists = 100;
    struct Case {
        const char* who;
        int tournament;
        double days;
        int points, place;
        int least, most;  // in so many of a hundred lists he gets that place or a better one
    };
    for (const Case& each :
         {Case{"a good player in the highest division", 3, 3, 3050, 1, 25, 75},
          Case{"a weak player in the highest division", 3, 3, 2000, 15, 30, 95},
          Case{"a quarter of an hour a day in the lowest division", 1, 3, 870, 15, 50, 100},
          Case{"a good player in a race", 4, 3, 3050, 1, 30, 80},
          Case{"a good player who comes to a race on its last day", 4, 0.625, 1015, 1, 30, 80},
          Case{"a good player who comes to a division on its last day", 3, 0.625, 1015, 1, 10, 60},
          Case{"a good elite player", 5, 4, 156, 1, 25, 80}, Case{"a weak elite player", 5, 4, 70, 15, 30, 95}}) {
        int reached = 0;
        for (int list = 0; list < lists; ++list) {
            const int64_t open = OPEN + list * 7 * DAY, close = open + std::lround(each.days * DAY);
            auto own = Shared<UIRankItemData>::Make(user->GetUserId(), each.points, 0);
            UIRankData board("a", "b", 0, {own}, open, close);
            VTourRankDataTool::FillRankListWithRobot(board, VTableManager::GetTournamentByID(each.tournament),
                                                     {.now = close});
            reached += board.selfRank <= each.place;
        }
        EXPECT_GE(reached, each.least) << each.who;
        EXPECT_LE(reached, each.most) << each.who;
    }
}
