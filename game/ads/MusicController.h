// Keeps the music off during an advert, but only for so many seconds: some never tell that they have closed.
#pragma once
#include "game/runtime/Clocks.h"

class MusicController {
public:
    explicit MusicController(int timeOut) : TIME_OUT(timeOut) {}
    void start();
    void end();
    void update();  // in each frame

private:
    const int TIME_OUT;
    std::optional<StableTime> m_startTime;
};
