#pragma once
#include <cstddef>
#include <functional>

// One piece of work that cannot wait, as the frame that is being drawn, done by several threads at once.
class SideBySide {
public:
    // Calls part(0) to part(count - 1), each once and in any order, and returns when all are done. Without helpers, and
    // while they help somebody else, the caller does it alone.
    static void Do(size_t count, const std::function<void(size_t)>& part);

    static void Start();
    static void Stop();
};
