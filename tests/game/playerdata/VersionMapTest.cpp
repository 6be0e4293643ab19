/*
 * Checks how two copies of a save are compared by their version counters and how a conflict
 * between them is settled. A copy wins when it alone has a higher or an additional counter, equal
 * copies count as local, and news on both sides is a conflict.
 */
#include "game/playerdata/VUserVersionMap.h"

namespace {
VUserVersionMap versions(const char* json) {
    VUserVersionMap map;
    map.FromJson(ParseJson(json));
    return map;
}
}  // namespace

TEST_F(Game, TheCopyWithNewsWins) {
    struct {
        const char *local, *server;
        VRecordMergeResult result;
    } cases[] = {
        {R"({"device":5})", R"({"device":5})", VRecordMergeResult::UseLocal},
        {R"({"device":5})", R"({})", VRecordMergeResult::UseLocal},
        {R"({"device":6,"c":9})", R"({"device":6})", VRecordMergeResult::UseLocal},
        {R"({"device":5})", R"({"device":5,"b":1})", VRecordMergeResult::UseServer},
        {R"({"device":4})", R"({"device":5})", VRecordMergeResult::UseServer},
        {R"({"device":6})", R"({"device":5,"b":1})", VRecordMergeResult::Conflict},
    };
    for (auto& c : cases)
        EXPECT_EQ(versions(c.local).GetMergeResult(versions(c.server)), c.result) << c.local << c.server;
}

TEST_F(Game, TheCopyThatThePlayerChoseIsNewerThanBoth) {
    VUserVersionMap kept = versions(R"({"device":6})"), dropped = versions(R"({"device":5,"b":7})");
    // The highest counter of both maps is 7, so every key found in either becomes 8. The result is
    // ahead of both copies and no longer conflicts with the dropped one.
    kept.ResolveConflict(dropped);
    EXPECT_EQ(ToJson(kept).dump(), R"({"device":8,"b":8})");
    kept.ClearVersions();
    // With no counters on either side there is nothing to raise, and no device entry appears.
    kept.ResolveConflict(VUserVersionMap());
    EXPECT_EQ(ToJson(kept).dump(), "{}");
    kept.IncreaseVersion();
    EXPECT_EQ(ToJson(kept).dump(), R"({"device":1})");
    // Loading null empties the map, and a missing counter reads as 0.
    kept.FromJson(nullptr);
    EXPECT_EQ(kept.GetVersion("device"), 0);
}
