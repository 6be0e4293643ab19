// What may come a frame later, so that no frame takes long. Without a window nobody sees frames: all goes on at once,
// unless a test wants the order that players get (DIVIDED=1 ./test).
#pragma once
#include "engine/scene/Routine.h"

// co_await it before work that is enough for a frame. Of several who wait each gets one.
Routine FrameOfItsOwn();

// co_await it before what nobody waits for, as an answer of the server: a large screen that comes in this frame goes
// first.
Routine CalmFrame();

namespace engine {
inline bool dividesWork = false;  // also without a window
bool isPictureStill();            // this frame is not to be drawn
void notePicture(bool isDrawn);   // in each frame
}  // namespace engine
