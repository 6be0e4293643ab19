#pragma once
#include <string>

#include "engine/core/Vector.h"

// The colours of one kind of thing, from the upper edge down; `edge` is for the outline of the text on it.
struct Palette {
    Color top, bottom, lip, edge;
};

struct TextStyle {
    int size = 38;
    std::string font = "Medium";  // a weight of the theme's font, or the path of a file
    Color top, bottom;
    int outline = 0;
    Color edge;
    int thick = 0;   // pixels that make the strokes fatter
    int shadow = 0;  // of the outline, downwards
    float leading = 1.18f;
    bool struck = false;  // a line goes through it
    std::string skin;     // behind it
    Vector2 padding;      // of the skin
    bool wraps = false;   // long lines break; others shrink
};

// content/theme.json.
class Theme {
public:
    static bool HasColors(const std::string& name);
    static bool HasText(const std::string& name);
    static const Palette& Colors(const std::string& name);
    static const TextStyle& Text(const std::string& name);  // "button.buy" has the outline that fits on "buy"
};
