// Ten routines side by side, of 1 to 10 steps, which log each step: a look at whether waiting for all of them works.
#pragma once
#include "engine/scene/Routine.h"

class TestRoutine {
public:
    static void TestWaitForAllDone();
    static Routine TestTask(int count);
};
