#include <benchmark/benchmark.h>

#include "bench/Match3Page.h"
#include "game/match3/bots/VBotTask.h"
#include "game/match3/engine/VPatternUtil.h"
#include "game/match3/model/VEraseRandom.h"

namespace {
using namespace VMatch3;

using Move = std::pair<VCoordinate, VCoordinate>;  // the same place twice: a double tap
Move RandomMove(const VEraseMap& map) {
    VPatternUtil::MoveFinder finder(map);
    std::vector<Move> moves;
    for (VCoordinate co : map.currentSubArea().Columns()) {
        if (map.GetCell(co)->MsgTarget(MSG_DOUBLE_TAP)) moves.emplace_back(co, co);
        for (VDirection d : {VDirection::RIGHT, VDirection::TOP})
            if (finder.IsMove(co, co + d)) moves.emplace_back(co, co + d);
    }
    return VEraseRandom::RandomElement(moves);
}

// The same plays in every build. On a busy machine count their instructions:
//   valgrind --tool=callgrind --toggle-collect='*PlayAtRandom*' build/game/benchmarks --benchmark_filter=RandomPlay
constexpr int plays = 100;

void Prepare() {
    Log::verbose = false;
    VEraseRandom::generator.SetSeed(1);
    Random::Seed(1);
    Page();  // reads the tables, which belongs to no play
}

// A level with 25 moves, from the page to its end.
[[gnu::noinline]] void PlayAtRandom() {
    HeadlessPlay play(Shared<VEraseMapData>::Make(Page()));
    play.flow.Start(play.map, true);
    while (play.Settle() && !play.isEnded) {
        auto [from, to] = RandomMove(play.map);
        from == to ? play.flow.DoubleTap(from) : play.flow.Swap(from, to);
    }
}

void RandomPlay(benchmark::State& state) {
    Prepare();
    for (auto _ : state) PlayAtRandom();
}
BENCHMARK(RandomPlay)->Unit(benchmark::kMillisecond)->Iterations(plays);

[[gnu::noinline]] void PlayWithBot(int strength) {
    VBotTask(Shared<VEraseMapData>::Make(Page()), nullptr, {}, strength, false).Run();
}

void BotPlay(benchmark::State& state) {
    Prepare();
    for (auto _ : state) PlayWithBot(static_cast<int>(state.range(0)));
}
BENCHMARK(BotPlay)->ArgName("strength")->DenseRange(1, 5)->Unit(benchmark::kMillisecond)->Iterations(plays);

void IdleTick(benchmark::State& state) {
    HeadlessPlay play(Shared<VEraseMapData>::Make(Page()));
    play.flow.Start(play.map, true);
    play.Settle();
    for (auto _ : state) play.flow.timeline().Tick();
}
BENCHMARK(IdleTick);
}  // namespace
