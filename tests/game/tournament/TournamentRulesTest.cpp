#include "game/activities/VBaseEventData.h"
#include "game/tables/queries/VTableEntryUtils.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tests/game/tournament/Tournaments.h"

namespace {
// Three divisions. The first place has three chests in a row, the second one, the third none.
struct Divisions : LivePlayer {
    Divisions() {
        auto division = [](const char* id, const char* order) {
            return Cells{{"ID_ID", id},
                         {"ID_TYPE", "common"},
                         {"ID_ORDER", order},
                         {"ID_DIVISION_UP", "10"},
                         {"ID_CHEST_1", "1;2;3"},
                         {"ID_CHEST_2", "4"},
                         {"ID_CHEST_3", "-1"},
                         {"ID_DIVISION_DOWN", "21"},
                         {"ID_POINT_1", "500"},
                         {"ID_REWARD_1", "7"},
                         {"ID_LIST_DISPLAY_TIME", "24"}};
        };
        Fill(VTableManager::GetTournament(), {division("12", "2"), division("13", "1"), division("14", "3")});
        Fill(VTableManager::GetEvent(), {{{"ID_ID", "305"},
                                          {"ID_EVENT_PARAM", "tournament"},
                                          {"ID_EVENT_PARAM2", "12;13;14"},
                                          {"ID_IS_WORK", "1"},
                                          {"ID_BEGINNER_COEXIST", "1"}}});
        LogInToEmptyCalendar();
    }
    VTournamentData& Record() { return *user->tournamentData; }
    void Open() {
        if (VTournamentHelper::IsOpen()) {  // nobody settles that one
            EndTournament();
            Record().ExpireClear();
        }
        World::Run(1);  // each period has a second of its own
        OpenTournament(305);
        Record().currentRankId = "group";
        Record().SetRankCloseTime(GameDate::Now().AddDays(30).Stamp());
    }
    void Settle(int rank) {
        Open();
        EndTournament();
        EXPECT_TRUE(VTournamentHelper::IsSettlementNotCompleted());
        EXPECT_FALSE(Record().Close()) << "once a period";
        auto row = VTournamentHelper::GetTournamentTableEntry();
        Record().CompletedSettlement(false, rank, VTableEntryUtils::GetChestListByIndex(row, rank - 1).Count());
        EXPECT_FALSE(VTournamentHelper::IsSettlementNotCompleted());
    }
};
}  // namespace

TEST_F(Divisions, APlayerMovesUpAndDownByHisPlace) {
    const struct {
        int rank, division;
    } settled[] = {{15, 0}, {30, 0}, {10, 1}, {11, 1}, {1, 2}, {1, 2}, {21, 1}, {0, 1}, {-1, 1}};
    for (auto& s : settled) {
        Settle(s.rank);
        EXPECT_EQ(Record().DivisionIndex, s.division) << s.rank;
    }
    EXPECT_EQ(VTournamentHelper::GetDivisionTourEntries(305)[1]->Id, 12) << "in their order";
}

TEST_F(Divisions, APlacePaysItsChestsOneAfterTheOther) {
    const auto row = VTableManager::GetTournamentByID(13);
    EXPECT_EQ(VTournamentHelper::GetChestByIndex(row, 0), 1);
    for (int next : {2, 3, 3}) {
        Record().DivisionIndex = 2;
        Settle(1);
        Open();
        EXPECT_EQ(VTournamentHelper::GetChestByIndex(row, 0), next);
        EXPECT_EQ(VTournamentHelper::GetChestByIndex(row, 1), 4);
    }
    EXPECT_EQ(VTournamentHelper::GetReceiveChestByIndex(row, 0), 3);
    EXPECT_EQ(VTournamentHelper::GetRankHasReward(), 2);

    const std::string saved = user->ToJsonString();
    EXPECT_NE(saved.find(R"({"idx":0,"chestIdx":2})"), saved.npos) << "numbers as numbers: others read them too";
    auto copy = Own<VUserData>::Make();
    copy->FromJsonString(saved);
    copy->BecomeCurrent();
    EXPECT_EQ(copy->tournamentData->GetDivReceiveChestIndexByIndex(0), 2);
}

TEST_F(Divisions, AChestOnTheWayIsClaimedOnce) {
    Open();
    Record().AddScore(500);
    EXPECT_TRUE(VTournamentHelper::IsProcChestCanClaim(0));
    EXPECT_EQ(VTournamentHelper::GetNextProcReward(), -1);
    Record().AddScore(1);
    EXPECT_EQ(VTournamentHelper::GetNextProcReward(), 0);
    Record().ReceiveProcReward(0);
    EXPECT_FALSE(VTournamentHelper::IsProcChestCanClaim(0));
    EXPECT_EQ(VTournamentHelper::GetNextProcReward(), -1);
    Open();
    EXPECT_EQ(Record().score(), 0);
    EXPECT_FALSE(Record().IsProcRewardClaimed(0));
}
