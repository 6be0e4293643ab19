// The event with levels of its own. NOT THERE YET: none runs, unless a test says so.
#pragma once

class VExtraLevelHelper {
public:
    static inline int runningEventId = 0;
    static bool IsEventRunning() { return runningEventId > 0; }
    static int CurrentEventId() { return runningEventId; }
    static bool IsOtaBundleReady() { return true; }
};
