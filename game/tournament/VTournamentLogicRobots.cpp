// Who else stands in a tournament's list.
#include "game/runtime/Clocks.h"
#include "game/tournament/VTourRankDataTool.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/VTournamentLogic.h"

void VTournamentLogic::FixRank(UIRankData& list) {
    auto row = VTournamentHelper::GetTournamentTableEntry();
    if (!row) return;
    auto record = VTournamentHelper::TournamentData();
    const bool isBeginner = VTournamentHelper::IsBeginner();
    VTourRankDataTool::Rules rules{.now = ServerTime::Now().Number(), .offsetTime = record->normalOffestWhenRankOpen()};
    if (isBeginner) {
        constexpr int playersOfABeginnersRace = 4;
        if (row->PalyerNum != playersOfABeginnersRace)
            Log::Error("config error beginner tournament player num is {0}", row->PalyerNum);
        rules.now = StableTime::Now().Number() + Preferences.GetInt("tournament_debug_add_time");
        rules.limit = {VTableManager::GetGameConfigByID(1)->TournamentRaceLimitedPoint, record->score()};
    } else {
        if (!VTournamentHelper::IsOpen()) rules.now = list.rankCloseTime + rules.offsetTime;
        if (VTournamentHelper::IsTournamentRaceType()) VTourRankDataTool::FixRaceTour(list, row);
    }
    VTourRankDataTool::FillRankListWithRobot(list, row, rules);
}
