#include "engine/scene/Component.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Engine.h"

using engine::Engine;

void Component::SetEnabled(bool on) {
    enabled_ = on;
    if (object) Engine::update(this);
}

RoutineHandle Component::StartRoutine(Routine r) {
    if (Destroyed() || !object || !object->Active()) {
        Log::Error("a routine cannot start on {0}",
                   type_ ? type_->name + ": its object is not active" : "a component in its constructor");
        return {};
    }
    auto run = std::make_shared<engine::Run>(this, std::move(r));
    Engine::get().runs.push_back(run);
    ++routines_;
    run->step();
    return RoutineHandle(run);
}

void Component::StopRoutines() { Engine::stopRoutines(this); }

Routine Component::delayed(double seconds, Action f) {
    if (seconds > 0)
        co_await Seconds(seconds);
    else
        co_await NextFrame();
    f();
}

Routine Component::repeated(double seconds, Function<bool()> f) {
    for (bool over = false; !over;) {
        co_await RealSeconds(seconds);
        engine::guard("Repeat", [&] { over = f(); }, &type_->name);
    }
}

RoutineHandle Component::Delay(double seconds, Action f) {
    if (!f || Destroyed() || (object && !object->Active())) return {};
    return StartRoutine(delayed(seconds, std::move(f)));
}
RoutineHandle Component::repeat(double seconds, Function<bool()> f) {
    return StartRoutine(repeated(seconds, std::move(f)));
}
