// Ten routines side by side, which tell in the log how far they are: a look at whether waiting for all of them works.
#pragma once
#include "engine/scene/Routine.h"

class TestRoutine {
public:
    static void TestWaitForAllDone();
    static Routine TestTask(int count);
};
