// Whole screens are painted some rows at a time: on one sheet they would take 33 MB.
#pragma once
#include <map>

#include "engine/view/paint/Sheet.h"

namespace paint {
struct Extent {
    int w, h;
};

// How much further a wall or a floor goes than on the usual screen: at each side, and above or below.
Extent BeyondUsualScreen(bool isWall);

// Calls paint(strip) for each strip, from the top down: it paints the whole picture, and the strip keeps its rows.
// `own` is the size in which it is painted, and `before` how much of that lies to the left of and above 0,0.
Shared<Texture> InStrips(Extent own, Extent wanted, const std::function<void(Sheet& strip)>& paint,
                         Extent before = {0, 0});

// The small pictures on a screen that is painted in strips. Each is made once, though several strips may show a part.
class PicturesOnStrips {
public:
    void Draw(Sheet& strip, const char* name, int x, int foot, int size, float alpha = 1);  // stands on (x, foot)

private:
    std::map<std::pair<int, int>, Sheet> unfinished_;  // by their places
};
}  // namespace paint
