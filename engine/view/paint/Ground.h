// Atlases for surfaces that follow the outline of cells. A tile shows the corner where four cells meet, and a hundredth
// of the atlas around it only keeps its neighbours from bleeding in.
#pragma once
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"

namespace paint {
// The framed board, 3 x 4: a corner, two edges, a diagonal, an inner corner and the inside; above them the same with
// light and dark cells exchanged. They are also shown mirrored, so no light comes from above.
Skin BoardGround(int w, int h, const Palette& colors);
// What flows together, 4 x 4: tile n has the cells of its bits, 1 lower left, 2 lower right, 4 and 8 above them.
Skin Puddle(int w, int h, const Palette& colors);
}  // namespace paint
