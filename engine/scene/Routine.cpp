#include "engine/scene/Routine.h"

#include "engine/core/Clock.h"
#include "engine/scene/Component.h"

namespace engine {
void Run::step() {
    stepping = true;
    wait = {};
    while (!over && wait.kind == Wait::None) {
        top.resume();
        if (root.h_.done()) {
            over = true;
            guard("routine", [&] { root.rethrow(); });
        }
    }
    stepping = false;
    frame = Clock::frame;
    since = wait.kind == Wait::RealSeconds ? Clock::realTime : Clock::time;
    if (over) Routine gone = std::move(root);  // runs what was left to clean up
}
}  // namespace engine

void Routine::promise_type::End::await_suspend(Handle h) noexcept {
    if (auto& p = h.promise(); p.outer) p.run->top = p.outer;
}

void Routine::Inner::await_suspend(Handle outer) {
    auto& inner = r->h_.promise();
    inner.outer = outer;
    inner.run = outer.promise().run;
    inner.run->top = r->h_;
}

void RoutineHandle::Stop() {
    auto r = run_.lock();
    if (!r || r->over) return;
    r->over = true;
    if (!r->stepping) Routine gone = std::move(r->root);
}

engine::Pause Finished(const Shared<Operation>& operation) {
    return {{engine::Wait::Until, 0, [operation] { return !operation || operation->IsDone(); }}};
}
