#include <benchmark/benchmark.h>

#include "game/events/VGameEventComponent.h"

namespace {
EVENT(Something) {
    int number{};
    CREATE(number);
};
struct Ear : VComponentBase {
    ON(Something, e) { heard += e.number; }
    static inline int heard = 0;
};

struct Ears {
    explicit Ears(int64_t count) {
        for (; count > 0; --count) SceneObject::Make("ear", object)->Add<Ear>();
    }
    ~Ears() {
        Destroy(object);
        World::Frame();
    }
    Ref<SceneObject> object = SceneObject::Make("ears");
};

void Sent(benchmark::State& state) {
    Ears ears(state.range(0));
    for (auto _ : state) Send(Something::Create(1));
}
BENCHMARK(Sent)->Arg(0)->Arg(1)->Arg(10)->Arg(100);

void ListenerComesAndGoes(benchmark::State& state) {
    Ears others(state.range(0));
    auto bus = VEventManager::Instance();
    for (auto _ : state) bus->RemoveListener(bus->Listen<Something>([](Something&) {}));
}
BENCHMARK(ListenerComesAndGoes)->Arg(10)->Arg(100);
}  // namespace
