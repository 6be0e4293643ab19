/*
 * Starts ten routines, of 10 steps down to 1, and waits for them together. With 0.2 seconds a step
 * the longest takes about 2 seconds, and "allDone" is logged after that.
 */
#include "game/debug/TestRoutine.h"

#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/WaitForTask.h"

Routine TestRoutine::TestTask(int count) {
    for (int i = 0; i < count; ++i) {
        co_await Seconds(0.2);
        Log::Info("wait for task {0}", count);
    }
}

static Routine waitForAll(List<Routine> tasks) { co_await WaitForAllDone(std::move(tasks)); }

void TestRoutine::TestWaitForAllDone() {
    List<Routine> tasks;
    for (int count = 10; count >= 1; --count) tasks.push_back(TestTask(count));
    RoutineExtensions::Execute(waitForAll(std::move(tasks)), loose([] { Log::Info("allDone"); }));
}
