#include "engine/scene/Component.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Engine.h"

using engine::Engine;

void Component::SetEnabled(bool on) {
    enabled_ = on;
    if (object) Engine::update(this);
}

static RoutineHandle start(Component* host, Routine routine, bool rests = false) {
    auto run = std::make_shared<engine::Run>(host, std::move(routine));
    if (rests) Engine::get().resting.insert(run.get());
    Engine::get().runs.push_back(run);
    run->step();
    return RoutineHandle(run);
}

RoutineHandle Component::StartRoutine(Routine r) {
    if (Destroyed() || !object || !object->Active()) {
        Log::Error("a routine cannot start on {0}",
                   type_ ? type_->name + ": its object is not active" : "a component in its constructor");
        return {};
    }
    ++routines_;
    return start(this, std::move(r));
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
    const auto isShown = [this] { return object->Active(); };
    if (!isShown()) co_await Until(isShown);
    for (bool over = false; !over;) {
        co_await RealSeconds(seconds);
        if (!isShown()) co_await Until(isShown);
        if (!engine::guard("Repeat", [&] { over = f(); }, &type_->name)) co_return;
    }
}

RoutineHandle Component::Delay(double seconds, Action f) {
    if (!f || Destroyed() || (object && !object->Active())) return {};
    return StartRoutine(delayed(seconds, std::move(f)));
}
RoutineHandle Component::repeat(double seconds, Function<bool()> f) {
    if (Destroyed() || !object) return StartRoutine(repeated(seconds, std::move(f)));  // which tells what is wrong
    ++routines_;
    const bool beginsAnewWhenShown = Engine::get().enabling == this;
    return start(this, repeated(seconds, std::move(f)), !beginsAnewWhenShown);
}
