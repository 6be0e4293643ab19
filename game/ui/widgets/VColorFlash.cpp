/*
 * Blends a graphic's tint between two colours along a sine wave, one round per interval.
 */
#include "game/ui/widgets/VColorFlash.h"

#include <numbers>

TYPE_NAME(VColorFlash, "VColorFlash");

void VColorFlash::LateFrame() {
    if (interval <= 0) return;
    // Brings the sine from -1..1 to 0..1: a quarter into the interval it is 1, which is color2.
    auto part = static_cast<float>(std::sin(Clock::time * 2 * std::numbers::pi / interval) + 1) / 2;
    object->Get<Graphic>()->OwnMaterial().Set("_TintColor", Lerp(color1, color2, part));
}
