#include "engine/view/CalmFrame.h"

#include "engine/scene/Engine.h"
#include "engine/view/Painters.h"

Routine FrameOfItsOwn() {
    if (!Painters::AreStarted() && !engine::dividesWork) co_return;
    do co_await NextFrame();
    while (std::exchange(engine::Engine::get().isFrameTaken, true));
}

static bool hasLargeScreenCome() { return engine::Engine::get().hasLargeScreenCome(); }

Routine CalmFrame() {
    while (Painters::AreStarted() && hasLargeScreenCome()) co_await NextFrame();
}

static int undrawn = 0;  // frames in a row

// A frame in which a large screen comes has enough to do: the next one draws it.
bool engine::isPictureStill() {
    constexpr int most = 6;
    return Painters::AreStarted() && hasLargeScreenCome() && undrawn < most;
}

void engine::notePicture(bool isDrawn) { undrawn = isDrawn ? 0 : undrawn + 1; }
