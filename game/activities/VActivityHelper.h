// The timed events. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "engine/core/Dict.h"

class VActivityHelper {
public:
    static inline Dict<std::string, int> running;  // by tag
    static int GetRunningActivitiesWithTag(const std::string& tag) { return running.Get(tag, -1); }
};
