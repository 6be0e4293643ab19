#include <benchmark/benchmark.h>

#include <thread>

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/World.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserVersionMap.h"

namespace {
// What fills the save of somebody who has played for years.
struct Plays : SaveRecord<Plays> {
    SAVED(int, _failedCount) = 3;
    SAVED(int, _playCount) = 12;
};
struct Level : SaveRecord<Level> {
    SAVED(int, _statusFlags) = 2072;
    SAVED(int, _sectionIndex) = 3;
    SAVED(int, _mainLevelIndex) = 14;
    SAVED(int, _subLevelIndex) = -1;
    SAVED(int, _chestIndex) = -1;
    SAVED(Plays, _levelData);
};
template <class Record, class T, size_t count> struct With : Record {
    List<T> all = List<T>(count);
    void ToJson(JsonWriter& to) const { engine::writeKey(to, "all", all, JsonStyle::Save); }
};

Json bigHome() {
    Json rooms = Json::array();
    for (int room = 1000; room < 1250; ++room) {
        Json groups = Json::array();
        for (int group = room * 100; group < room * 100 + 20; ++group)
            groups.push_back({{"furnitureGroupId", group},
                              {"state", "decorated"},
                              {"selectShowId", 2},
                              {"ownedSelectShowIds", {1, 2}}});
        rooms.push_back({{"roomId", room}, {"furnitureGroups", groups}});
    }
    return {{"houses", {{{"houseId", 1}, {"rooms", rooms}}}},
            {"ownedFurnitureGroupIds", Json::array()},
            {"ownedFurnitureIds", Json::array()}};
}

Own<VUserData> veteran() {
    Log::verbose = false;
    Files::SetDataFolder("/tmp/nookly-bench");
    VTableManager::LoadTables("content/Tables/0", 0);
    auto user = Own<VUserData>::Make();
    user->BecomeCurrent();
    user->ownedHouses->FromJson(bigHome());
    static_cast<AnySubRecord&>(user->PalaceData) = AnySubRecord(new With<VPalaceData, Level, 2000>);
    return user;
}

// Saves are at least a frame apart. Without the pause it is the disk's throughput that is measured.
void waitForNextFrame(benchmark::State& state) {
    state.PauseTiming();
    std::this_thread::sleep_for(std::chrono::milliseconds(12));
    state.ResumeTiming();
}

void FullSave(benchmark::State& state) {
    auto user = veteran();
    for (auto _ : state) {
        VUserDataLogic::SaveToLocal();
        waitForNextFrame(state);
    }
    state.counters["bytes"] = static_cast<double>(user->ToJsonString().size());
}
BENCHMARK(FullSave)->Unit(benchmark::kMillisecond);

void FrameWithTenChanges(benchmark::State& state) {
    auto user = veteran();
    auto logic = SceneObject::Make("logic")->Add<VUserDataLogic>();
    for (auto _ : state) {
        for (int i = 0; i < 10; ++i) Send(GameEvents::UserAddItem::Create(VItemType::TICKET, 1, "bench"));
        World::Frame();
        waitForNextFrame(state);
    }
    int writes = user->versionMap->GetVersion(VUserData::GetClientId());  // it rises with each write
    state.counters["writes"] = benchmark::Counter(writes, benchmark::Counter::kAvgIterations);
    Destroy(logic->object);
}
BENCHMARK(FrameWithTenChanges)->Unit(benchmark::kMillisecond);
}  // namespace
