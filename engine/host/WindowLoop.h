// The window between two frames: it waits until the next one is due, and tells Input and Application what the player
// and the system did meanwhile.
#pragma once
#include <chrono>
#include <cstdint>

#include "engine/core/Vector.h"

union SDL_Event;

class WindowLoop {
public:
    void AwaitFrame();
    bool TakeDrawingTurn();  // false when nobody would see what is drawn now

private:
    using Instant = std::chrono::steady_clock::time_point;
    void waitForTurn();
    void followKeyboard();
    void setAway(bool isAway);
    void hearSystem(const SDL_Event& event);
    void hearWindow(uint8_t event);

    Instant nextFrame_, nextDrawing_;
    bool isAway_ = false;
    Box toldPlace_;  // where the system believes that he types, in whole pixels
};
