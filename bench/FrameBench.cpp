#include <benchmark/benchmark.h>

#include "engine/scene/World.h"

namespace {
struct Quiet : Component {};
struct Busy : Component {
    void Frame() override { ++frames; }
    int frames = 0;
};

struct Stage {  // what a bench puts below it is gone at its end
    Ref<SceneObject> object = SceneObject::Make("stage");
    ~Stage() {
        Destroy(object);
        World::Frame();
    }
    SceneObject* operator->() const { return object.get(); }
};

void FrameOver5000Components(benchmark::State& state) {
    Stage stage;
    for (int i = 0; i < 4500; ++i) SceneObject::Make("quiet", stage.object)->Add<Quiet>();
    for (int i = 0; i < 500; ++i) SceneObject::Make("busy", stage.object)->Add<Busy>();
    for (auto _ : state) World::Frame();
}
BENCHMARK(FrameOver5000Components)->Unit(benchmark::kMicrosecond);

void EmptyFrame(benchmark::State& state) {
    for (auto _ : state) World::Frame();
}
BENCHMARK(EmptyFrame);
}  // namespace
