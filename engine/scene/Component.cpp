#include "engine/scene/Component.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Shows.h"

using engine::Engine;

void Component::SetEnabled(bool on) {
    enabled_ = on;
    if (object) Engine::update(this);
}

RoutineHandle Engine::start(Component* host, Routine routine, bool rests) {
    ++host->routines_;
    auto run = std::make_shared<Run>(host, std::move(routine));
    if (rests) get().resting.insert(run.get());
    get().runs.push_back(run);
    run->step();
    return RoutineHandle(run);
}

static Routine onceItIsSeen(Component& host, Routine show) {
    if (!host.object->Active()) co_await NextFrame();  // none comes for it before
    co_await std::move(show);
}

RoutineHandle StartShow(Component& host, Routine show) {
    if (host.Destroyed()) return {};
    return Engine::start(&host, onceItIsSeen(host, std::move(show)), true);
}

RoutineHandle Component::StartRoutine(Routine r) {
    if (Destroyed() || !object || !object->Active()) {
        Log::Error("a routine cannot start on {0}",
                   type_ ? type_->name + ": its object is not active" : "a component in its constructor");
        return {};
    }
    return Engine::start(this, std::move(r), false);
}

void Component::StopRoutines() { Engine::stopRoutines(this, true); }

Routine Component::delayed(double seconds, Action f) {
    if (seconds > 0)
        co_await Seconds(seconds);
    else
        co_await NextFrame();
    f();
}

Routine Component::repeated(double seconds, Function<bool()> f) {
    if (!object->Active()) co_await NextFrame();  // which comes once it is shown
    for (bool over = false; !over;) {
        co_await RealSeconds(seconds);
        if (!engine::guard("Repeat", [&] { over = f(); }, &type_->name)) co_return;
    }
}

RoutineHandle Component::Delay(double seconds, Action f) {
    if (!f || Destroyed() || (object && !object->Active())) return {};
    return StartRoutine(delayed(seconds, std::move(f)));
}
RoutineHandle Component::repeat(double seconds, Function<bool()> f) {
    if (Destroyed() || !object) return StartRoutine(repeated(seconds, std::move(f)));  // which tells what is wrong
    const bool beginsAnewWhenShown = Engine::get().enabling == this;
    return Engine::start(this, repeated(seconds, std::move(f)), !beginsAnewWhenShown);
}
