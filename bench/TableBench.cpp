#include <benchmark/benchmark.h>

#include "game/tables/VTableManager.h"

namespace {
void AllTables(benchmark::State& state) {
    Resources::Has("Tables/0/item_0");  // looks through the folder once
    for (auto _ : state) VTableManager::AddLoadTableTasks("Tables", 0, {});
}
BENCHMARK(AllTables)->Unit(benchmark::kMillisecond);

void RowById(benchmark::State& state) {
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    int coins = 0;
    for (auto _ : state) benchmark::DoNotOptimize(coins += VTableManager::GetFurnitureGroupByID(104)->PriceNum);
}
BENCHMARK(RowById);
}  // namespace
