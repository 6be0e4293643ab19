/*
 * Stops the scroll view's movement and then holds it at the chosen end for its first ten frames.
 */
#include "game/ui/scroll/VScrollViewDefault.h"

#include "engine/data/Codec.h"
#include "engine/ui/ScrollRect.h"

TYPE_NAME(VScrollViewDefault, "VScrollViewDefault");

template <> const engine::Codec& engine::codec<VScrollEnd>() { return byName<VScrollEnd>(); }

void VScrollViewDefault::Wake() {
    if (auto scroll = object->Get<ScrollRect>()) scroll->StopMovement();
}

void VScrollViewDefault::Start() {
    object->Get<ScrollRect>()->StopMovement();
    StartRoutine(HoldDefaultPos());
}

// The layouts of the first frames would move it away.
Routine VScrollViewDefault::HoldDefaultPos() {
    for (int frame = 0; frame < 10; ++frame) {
        // 1 is the top and 0 the bottom. It is set anew in each of these frames, so scrolling done
        // meanwhile is undone.
        object->Get<ScrollRect>()->SetNormalizedPosition(defaultPos == Pos::TOP ? 1 : 0, 1);
        co_await NextFrame();
    }
}
