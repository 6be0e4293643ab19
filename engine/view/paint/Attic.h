// A room under the roof, at night.
#pragma once
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"

namespace paint {
enum class AtticPattern { Boards, Stars, Moons, Bare };
enum class Skylight { Round, Arch, Gable, Boarded };

// Their colours are light, middle and dark.
Skin AtticWall(int w, int h, const Palette& p, AtticPattern pattern);  // 1920 x 742; a small one is a sample
Skin SkylightWindow(int w, int h, const Palette& p, Skylight shape);   // as large as its glass
}  // namespace paint
