#include "game/tournament/RankMessages.h"

#include "engine/data/Json.h"

void VJson::RankData::FromJson(const Json& from) {
    rankId = TextOf(from, "rank_id");
    selfRank = IntOf(from, "self_rank");
    rankSubId = TextOf(from, "rank_sub_id");
    rankOpenTime = IntOf(from, "room_open_time");
    rankCloseTime = IntOf(from, "activity_close_time");
    if (!ChildOf(from, "lists").is_array()) return;
    rankList.emplace();
    for (const Json& row : ChildOf(from, "lists"))
        rankList->push_back({TextOf(row, "uid"), IntOf(row, "score"), IntOf(row, "rank"), IntOf(row, "join_order")});
}

void VJson::RankInfo::FromJson(const Json& from) {
    constexpr int64_t milliseconds = 1000;  // only this answer has them, a board's own times are seconds
    rankId = TextOf(from, "rank_id");
    open = BoolOf(from, "open");
    period = TextOf(from, "period");
    openTime = IntOf(from, "open_time") / milliseconds;
    stopTime = IntOf(from, "stop_time") / milliseconds;
}
