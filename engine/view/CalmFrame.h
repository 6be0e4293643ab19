// What may come a frame later, so that no frame takes long. Without a window nobody sees frames: all goes on at once.
#pragma once
#include "engine/scene/Routine.h"

// co_await it before work that is enough for a frame.
Routine FrameOfItsOwn();

// co_await it before what nobody waits for, as an answer of the server: a large screen that comes in this frame goes
// first.
Routine CalmFrame();
