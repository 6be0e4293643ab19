// The newcomer's event. NOT THERE YET: it is over, unless a test says otherwise.
#pragma once
#include <string>

class VNewBeginnerEventHelper {
public:
    static inline bool finished = true;
    static bool IsFinished() { return finished; }
    static bool IsCooldown(const std::string& /*activityTag*/) { return false; }
};
