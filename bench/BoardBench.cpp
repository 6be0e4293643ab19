#include <benchmark/benchmark.h>

#include "bench/Match3Page.h"
#include "game/match3/engine/VDropSegment.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternUtil.h"

namespace {
using namespace VMatch3;

void BoardIsBuilt(benchmark::State& state) {
    for (auto _ : state) VEraseMap map(Page(), nullptr, true);
}
BENCHMARK(BoardIsBuilt)->Unit(benchmark::kMicrosecond);

void AllMoves(benchmark::State& state) {
    VEraseMap map(Page(), nullptr, true);
    for (auto _ : state) benchmark::DoNotOptimize(map.GetAllHintMoves());
}
BENCHMARK(AllMoves)->Unit(benchmark::kMicrosecond);

void SearchWithoutMatch(benchmark::State& state) {
    VEraseMap map(Page(), nullptr, true);
    for (auto _ : state) benchmark::DoNotOptimize(VPatternUtil::FindErasePatterns(map));
}
BENCHMARK(SearchWithoutMatch);

struct Fall {
    VEraseMap map{Page(), nullptr, true};
    VEraseRuntimeData runtime{nullptr};
    EraseAnimSink anims;
    VEraseFlow flow{runtime, anims};
    VDropSegment drop;
    Fall() {
        flow.SetBoard(map);
        flow.Configure({.IsAiRun = true});
        drop.Init(flow, false);
    }
};

void TickWithoutAFall(benchmark::State& state) {
    Fall f;
    for (auto _ : state) f.drop.FallOneTick();
}
BENCHMARK(TickWithoutAFall);

// Three pieces of a row are taken away, and the columns fall until they rest: the most frequent thing in a play.
void ThreeColumnsFall(benchmark::State& state) {
    Fall f;
    double ticks = 0;
    for (auto _ : state) {
        for (int x = 3; x < 6; ++x) f.map.RemoveElement({x, 4}, VElementLayer::OBJECT);
        for (bool moves = true; moves; ++ticks) moves = f.drop.FallOneTick();
    }
    state.counters["ticks"] = benchmark::Counter(ticks, benchmark::Counter::kAvgIterations);
}
BENCHMARK(ThreeColumnsFall)->Unit(benchmark::kMicrosecond);
}  // namespace
