// Who fills a tournament's list beside the players on it. NOT THERE YET: nobody; it is only put in order.
#include "game/playerdata/VUserData.h"
#include "game/tournament/VTournamentLogic.h"

void VTournamentLogic::FixRank(UIRankData& list) {
    std::ranges::stable_sort(list.rankList, std::greater{}, [](const auto& row) { return row->score; });
    const std::string& own = VUserData::Current()->GetUserId();
    list.selfRank = 0;
    int64_t place = 0;
    for (const auto& row : list.rankList) {
        row->rank = ++place;
        if (row->uid == own) list.selfRank = place;
    }
}
