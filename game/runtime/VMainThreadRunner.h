// Other threads hand their results over here: all of the game runs on the main thread.
#pragma once
#include <thread>

#include "engine/scene/World.h"

class VMainThreadRunner {
public:
    static void Init() { _mainThread = std::this_thread::get_id(); }
    // At once when this is the main thread, else in the next frame, in the order of the calls.
    static void CallInMainThread(Callback<> action) {
        if (std::this_thread::get_id() == _mainThread)
            action();
        else
            World::Post(std::move(action));
    }

private:
    static inline std::thread::id _mainThread;
};
