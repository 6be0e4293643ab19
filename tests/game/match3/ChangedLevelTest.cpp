// Levels are downloaded, and may be damaged: whichever the game accepts neither hangs nor ends it.
#include "engine/data/Json.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/GameUtils/Random.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;

namespace {
struct ChangedLevel : Game {
    ChangedLevel() { LoadBoardTables(); }
    static void CollectValues(Json& json, List<Json*>& values) {
        if (!json.is_structured()) return values.push_back(&json);
        for (Json& child : json) CollectValues(child, values);
    }
    // The level with up to three values replaced: by a number out of place, or by a name from elsewhere in it.
    static std::string Changed(const std::string& level) {
        constexpr std::array numbers{-1, 0, 1, 3, 99, 65536, 2'000'000'000};
        Json json = ParseJson(std::string_view(level).substr(level.find('{')));
        List<Json*> values;
        CollectValues(json, values);
        for (int changes = Random::Range(1, 4); changes > 0; --changes) {
            Json& value = *values[Random::Range(0, values.Count())];
            const Json& other = *values[Random::Range(0, values.Count())];
            if (value.is_boolean())
                value = !value.get<bool>();
            else if (value.is_number())
                value = numbers[static_cast<size_t>(Random::Range(0, static_cast<int>(numbers.size())))];
            else if (other.is_string())
                value = other;
        }
        return PrintJson(json);
    }
    static bool Settles(Playing& play) {
        constexpr int most = 5000;
        for (int ticks = 0; ticks < most; ++ticks) {
            if (play.flow.isWaitingForInput() || play.ended) return true;
            play.flow.timeline().Tick();
        }
        return false;
    }
    static void Play(const VEraseMapData& page) {
        constexpr int moves = 4;
        Playing play(page, Shared<VEraseMapExtraData>::Make());
        play.flow.Start(play.map, true);
        ASSERT_TRUE(Settles(play)) << Drawn(play.map);
        for (int i = 0; i < moves && !play.ended; ++i) {
            const auto all = play.map.GetAllHintMoves();
            if (all.empty()) return;
            BeginMove(play.flow, GameUtils::RandomElement(all));
            play.flow.timeline().Tick();
            ASSERT_TRUE(Settles(play)) << Drawn(play.map);
        }
    }
};
}  // namespace

// A level with more than nine tenths of one colour is refused.
TEST_F(ChangedLevel, SettlesWithTheMostOneSidedWeights) {
    Json level = ParseJson(*Resources::Text("Levels/level_20.json"));
    for (Json& creator : level["creators"])
        creator["elements"] = {{{"k", "NORMAL_A"}, {"v", 90}}, {{"k", "NORMAL_B"}, {"v", 10}}};
    const auto page = VEraseMapData::Read(PrintJson(level), "one-sided");
    ASSERT_TRUE(page);
    for (int seed = 1; seed <= 10 && !HasFailure(); ++seed) {
        VEraseRandom::generator.SetSeed(seed);
        Play(*page);
    }
}

// SEEDS=1-5000 ./test ChangedLevel tries so many, and prints each before it is played.
TEST_F(ChangedLevel, IsRefusedOrCanBePlayed) {
    const char* wanted = std::getenv("SEEDS");
    const auto seeds = Split(wanted ? wanted : "1-150", '-');
    const int first = ParseInt(seeds[0]), last = ParseInt(seeds[1]);
    int played = 0;
    for (int seed = first; seed <= last && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        if (wanted) std::fprintf(stderr, "seed %d\n", seed);
        Random::Seed(seed);
        VEraseRandom::generator.SetSeed(seed);
        const std::string file = Format("level_{0}.json", Random::Range(1, LAST_LEVEL + 1));
        const auto page = VEraseMapData::Read(Changed(*Resources::Text("Levels/" + file)), file);
        if (page) Play(*page);
        played += bool(page);
    }
    Log::lines.clear();  // each refusal is an error in the log
    EXPECT_GT(played, (last - first) / 3);
}
