#include "engine/view/CalmFrame.h"

#include "engine/scene/Engine.h"
#include "engine/view/Painters.h"

Routine FrameOfItsOwn() {
    if (Painters::AreStarted()) co_await NextFrame();
}

// By the number of its components, not by the clock: a slow phone has no frame that the clock would call calm.
static bool hasLargeScreenCome() {
    constexpr int large = 500;
    return engine::Engine::get().arrivals > large;
}

Routine CalmFrame() {
    while (Painters::AreStarted() && hasLargeScreenCome()) co_await NextFrame();
}
