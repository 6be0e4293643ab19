#include <benchmark/benchmark.h>

#include "engine/data/Codec.h"
#include "engine/io/Files.h"
#include "game/playerdata/VUserDataLogic.h"

namespace {
// What fills the save of somebody who has played for years.
struct Furniture : PlainRecord<Furniture> {
    SAVED(int, furnitureGroupId) = 10001;
    SAVED(std::string, state) = "decorated";
    SAVED(int, selectShowId) = 2;
    SAVED(List<int>, ownedSelectShowIds) = {1, 2};
    SAVED(Dict<int, int>, countDownGetIds);
    SAVED(Dict<int, int>, wheelData);
    SAVED(int, newFurnitureIndex) = -1;
    SAVED(List<int>, countDownFinishIndexIds);
    SAVED(List<int>, palaceClaimedRewardShowIds);
};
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
template <class T> struct Many : SaveRecord<Many<T>> {
    explicit Many(size_t count) : all(count) {}
    SAVED(List<T>, all);
};

void FullSave(benchmark::State& state) {
    Files::SetDataFolder("/tmp/nookly-bench");
    VTableManager::LoadTables("content/Tables/0", 0);
    auto user = Own<VUserData>::Make();
    user->BecomeCurrent();
    static_cast<AnySubRecord&>(user->ownedHouses) = AnySubRecord(new Many<Furniture>(5000));
    static_cast<AnySubRecord&>(user->PalaceData) = AnySubRecord(new Many<Level>(2000));
    for (auto _ : state) VUserDataLogic::SaveToLocal();
    state.counters["bytes"] = static_cast<double>(user->ToJsonString().size());
}
BENCHMARK(FullSave)->Unit(benchmark::kMillisecond);
}  // namespace
