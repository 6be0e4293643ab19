#include "game/runtime/RoutineExtensions.h"

#include <algorithm>

#include "engine/core/Clock.h"

static RoutineHandle start(Routine r) {
    auto manager = RoutineManager::Instance();
    return manager ? manager->StartRoutine(std::move(r)) : RoutineHandle();
}

static Routine inTurn(List<Routine> tasks, Callback<> callback, double delay) {
    if (delay > 0) co_await Seconds(delay);
    for (Routine& task : tasks) co_await task;
    callback();
}
RoutineHandle RoutineExtensions::Execute(List<Routine> tasks, Callback<> callback, double delay) {
    return start(inTurn(std::move(tasks), std::move(callback), delay));
}
RoutineHandle RoutineExtensions::Execute(Routine task, Callback<> callback, double delay) {
    List<Routine> tasks;
    tasks.push_back(std::move(task));
    return Execute(std::move(tasks), std::move(callback), delay);
}

static Routine waitUntil(Callback<> callback, Function<bool()> checkFunc) {
    while (!checkFunc()) co_await NextFrame();
    callback();
}
RoutineHandle RoutineExtensions::until(Callback<> callback, Function<bool()> checkFunc) {
    return start(waitUntil(std::move(callback), std::move(checkFunc)));
}

RoutineHandle RoutineExtensions::DoDelay(Callback<> callback, double delay) {
    auto manager = RoutineManager::Instance();
    return manager ? manager->Delay(delay, std::move(callback)) : RoutineHandle();
}

void RoutineExtensions::DoSafeDelay(const Ref<Object>& owner, Callback<> callback, double delay) {
    TryStopRoutine(owner);
    if (auto manager = RoutineManager::Instance())
        manager->_routines.push_back({owner, DoDelay(std::move(callback), delay)});
}

bool RoutineExtensions::TryStopRoutine(const Ref<Object>& owner) {
    auto manager = RoutineManager::Instance();
    if (!manager) return false;
    auto& all = manager->_routines;
    std::erase_if(all, [](auto& r) { return !r.owner || !r.delay.Running(); });
    auto i = std::find_if(all.begin(), all.end(), [&](auto& r) { return r.owner == owner; });
    if (i == all.end()) return false;
    i->delay.Stop();
    all.erase(i);
    return true;
}

static Routine riseTowards1(double duration, Callback<float> onProgress, Function<bool()> isDone) {
    const double start = Clock::time;
    for (double passed = 0; passed < duration; passed = Clock::time - start) {
        if (isDone()) {
            onProgress(1);
            co_return;
        }
        onProgress(static_cast<float>(std::min(passed / duration, 0.99)));
        co_await NextFrame();
    }
}
RoutineHandle RoutineExtensions::progress(double duration, Callback<float> onProgress, Function<bool()> isDone) {
    return start(riseTowards1(duration, std::move(onProgress), std::move(isDone)));
}
