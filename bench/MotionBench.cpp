#include <benchmark/benchmark.h>

#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"

// Both well under half a millisecond, or a board full of moving pieces would be felt.
static void ThousandTweens(benchmark::State& state) {
    Ref<SceneObject> stage = SceneObject::Make("stage");
    for (int i = 0; i < 1000; ++i) {
        Ref<SceneObject> o = SceneObject::Make("moving", stage);
        if (i % 2 == 0)
            Tween::Move(o, {100, 100}, 1).Loops(Tween::Forever, true);
        else
            Sequence().Append(Tween::Scale(o, 1.1f, 0.5f)).Append(Tween::Scale(o, 1, 0.5f)).Loops(Tween::Forever);
    }
    for (auto _ : state) World::Frame();
    Destroy(stage);
    World::Frame();
}
BENCHMARK(ThousandTweens)->Unit(benchmark::kMicrosecond);

static void TwoHundredClips(benchmark::State& state) {
    Ref<SceneObject> stage = SceneObject::Make("stage");
    for (int i = 0; i < 200; ++i) {
        Ref<SceneObject> o = SceneObject::Make("moving", stage);
        o->Add<Image>();
        o->Add<Animation>()->Play(i % 2 == 0 ? "float" : "shine");
    }
    for (auto _ : state) World::Frame();
    Destroy(stage);
    World::Frame();
}
BENCHMARK(TwoHundredClips)->Unit(benchmark::kMicrosecond);
