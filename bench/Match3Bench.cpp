#include <benchmark/benchmark.h>

#include "bench/Match3Page.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternUtil.h"
#include "game/match3/engine/VSwapOverUtil.h"
#include "game/match3/model/VEraseRandom.h"

namespace {
using namespace VMatch3;

struct Host : IEraseFlowListener {
    Host() {
        runtime.LoadPage(0, map);
        flow.IsAiRun = true;
        flow.Start(map, true);
    }
    void EraseEnd(bool) override { ended = true; }

    VEraseMap map{Page(), nullptr, true};
    VEraseRuntimeData runtime{Shared<VEraseMapData>::Make(Page())};
    EraseAnimSink anims;
    VEraseFlow flow{runtime, anims, this};
    bool ended = false;
};

using Move = std::pair<VCoordinate, VCoordinate>;  // the same place twice: a double tap
Move RandomMove(const VEraseMap& map) {
    VPatternUtil::MoveFinder finder(map);
    std::vector<Move> moves;
    auto group = [&](VCoordinate co) { return map.GetElementOrEmpty(co, VElementLayer::OBJECT)->group; };
    for (VCoordinate co : map.currentSubArea().Columns()) {
        if (map.GetCell(co)->MsgTarget(MSG_DOUBLE_TAP)) moves.emplace_back(co, co);
        for (VDirection d : {VDirection::RIGHT, VDirection::TOP}) {
            VCoordinate to = co + d;
            if (map.CanSwap(co, to) &&
                (finder.WouldMatch(co, to) ||
                 VSwapOverUtil::GetActionName(group(co), group(to)) != VSwapOverUtil::DEFAULT_ACTION))
                moves.emplace_back(co, to);
        }
    }
    return VEraseRandom::RandomElement(moves);
}

// A level with 25 random moves, from the page to its end.
void Play(benchmark::State& state) {
    VEraseRandom::generator.SetSeed(1);
    Random::Seed(1);
    int64_t ticks = 0;
    for (auto _ : state) {
        Host host;
        for (; !host.ended; ++ticks) {
            if (host.flow.isWaitingForInput) {
                auto [from, to] = RandomMove(host.map);
                from == to ? host.flow.DoubleTap(from) : host.flow.Swap(from, to);
            }
            host.flow.timeline.Tick();
        }
    }
    state.counters["ticks"] = benchmark::Counter(static_cast<double>(ticks), benchmark::Counter::kAvgIterations);
}
BENCHMARK(Play)->Unit(benchmark::kMillisecond);

void IdleTick(benchmark::State& state) {
    Host host;
    while (!host.flow.isWaitingForInput) host.flow.timeline.Tick();
    for (auto _ : state) host.flow.timeline.Tick();
}
BENCHMARK(IdleTick);
}  // namespace
