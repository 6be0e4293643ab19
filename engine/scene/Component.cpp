#include "engine/scene/Component.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Engine.h"

using engine::Engine;
using engine::WhenHidden;

void Component::SetEnabled(bool on) {
    enabled_ = on;
    if (object) Engine::update(this);
}

static RoutineHandle start(Component* host, Routine routine, WhenHidden whenHidden) {
    auto run = std::make_shared<engine::Run>(host, std::move(routine));
    run->whenHidden = Engine::get().enabling == host ? WhenHidden::BeginsAnew : whenHidden;
    Engine::get().runs.push_back(run);
    run->step();
    return RoutineHandle(run);
}

// Its object is active, or will be again when nothing covers it any more.
static bool canWait(const Component& host) { return host.object->Active() || Engine::isSuspended(host.object.get()); }

static Routine onceItIsBack(Routine routine) {
    co_await NextFrame();  // none comes for it before
    co_await std::move(routine);
}

RoutineHandle Component::StartRoutine(Routine r) {
    if (Destroyed() || !object || !canWait(*this)) {
        Log::Error("a routine cannot start on {0}",
                   type_ ? type_->name + ": its object is not active" : "a component in its constructor");
        return {};
    }
    ++routines_;
    return start(this, object->Active() ? std::move(r) : onceItIsBack(std::move(r)), WhenHidden::Ends);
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
    if (!f || Destroyed() || (object && !canWait(*this))) return {};
    return StartRoutine(delayed(seconds, std::move(f)));
}
RoutineHandle Component::repeat(double seconds, Function<bool()> f) {
    if (Destroyed() || !object) return StartRoutine(repeated(seconds, std::move(f)));  // which tells what is wrong
    ++routines_;
    return start(this, repeated(seconds, std::move(f)), WhenHidden::Rests);
}
