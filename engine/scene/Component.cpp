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
    if (!object || !object->Active()) {
        Log::Error("a routine cannot start on " + type_->name + ": its object is not active");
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
    do co_await RealSeconds(seconds);
    while (!f());
}

RoutineHandle Component::Delay(double seconds, Action f) {
    if (!f || !object || !object->Active()) return {};
    return StartRoutine(delayed(seconds, std::move(f)));
}
RoutineHandle Component::repeat(double seconds, Function<bool()> f) {
    return StartRoutine(repeated(seconds, std::move(f)));
}
