// A large dialog is made in under 2 ms, and one at rest is not laid out.
#include <benchmark/benchmark.h>

#include "engine/scene/TemplateNode.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/ui/VGameDialogBase.h"

namespace {
struct Day {
    NODE(Image, icon);
    NODE(Text, count, number);
    NODE(SceneObject, taken, locked);
};
struct Calendar : VGameDialogBase {
    GROUPS(Day, days);
    NODE(Text, left);
    NODE(Image, progress);
    CLICK(OnClaim) {}
};

Ref<Calendar> makeCalendar() { return Instantiate<Calendar>("Dialogs/Bench_Calendar"); }

void defineCalendar() {
    Log::echo = false;
    engine::defineTemplate("Dialogs/Bench_Calendar", R"(
{Dialog, text: 每日签到, close: OnClose}:
- {row, stretch}:
  - {Bar, image: progress, sprite: star}
  - {space}
  - {Countdown, label: left, text: 12天}
- {grid, columns: 8, gap: 12}:
  - {Cell: days, count: 31, image: icon, sprite: coin, label: count, text: x50}:
    - {Badge, label: number, text: 1, pin: top-left}
    - {Tick: taken, hidden}
    - {Lock: locked}
- {Button, tap: OnClaim, text: 领取})");
}

void TemplateOfALargeDialog(benchmark::State& state) {
    defineCalendar();
    Ref<Calendar> first = makeCalendar();
    state.counters["nodes"] = static_cast<double>(first->object->GetBelow<Rect>(true).size());
    Destroy(first->object);
    for (auto _ : state) {  // with its first frame, and the end of the one before
        Ref<Calendar> dialog = makeCalendar();
        World::Frame();
        Destroy(dialog->object);
    }
}
BENCHMARK(TemplateOfALargeDialog)->Unit(benchmark::kMillisecond);

void TemplateAtRest(benchmark::State& state) {
    defineCalendar();
    Ref<Calendar> dialog = makeCalendar();
    World::Frame();
    const int64_t passes = LayoutGroup::Passes();
    for (auto _ : state) World::Frame();
    if (LayoutGroup::Passes() != passes) state.SkipWithError("it was laid out");
    Destroy(dialog->object);
}
BENCHMARK(TemplateAtRest)->Unit(benchmark::kMicrosecond);
}  // namespace
