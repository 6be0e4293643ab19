// The program as the device sees it.
#pragma once
#include "engine/core/Callback.h"

class Application {
public:
    static inline Signal<bool> paused;  // true: to the background, false: back again
    static inline Signal<> quitting;    // the last moment to settle and save
    static inline Signal<> lowMemory;
    static inline int targetFrameRate = 60;
    static inline bool hasNetwork = true;         // phones may lose it; a desktop's stand-ins need none
    static inline Callback<std::string> openUrl;  // with the device's program for such addresses

    static void Quit() { quit_ = true; }
    static bool IsQuitting() { return quit_; }

private:
    static inline bool quit_ = false;
};
