#pragma once
#include <string>

#include "engine/core/Pointers.h"
#include "engine/view/Texture.h"

class Pen;

// A picture at the size in which it is shown.
struct Painted {
    Shared<Texture> texture;
    Vector2 size;       // that was asked for, in pixels
    Vector2 overhang;   // what shadows and the like need beyond it, on each side
    bool ends = false;  // may be drawn shorter: both ends stay as they are

    void Draw(Pen& pen, const Box& area, float fill = 1) const;
    float AlphaAt(Vector2 point) const;  // from the lower left corner of that size
};

// All pictures by name. Names that begin with "@" are pieces of the theme, "@button.buy"; the others stand in
// content/pictures.json or were added. A name nobody knows is shown by the words in it, or else as a tile.
class Pictures {
public:
    static bool Has(const std::string& name);
    static Vector2 SizeOf(const std::string& name);  // when nobody says how large it shall be
    static const Painted& Get(const std::string& name,
                              Vector2 pixels);  // painted once for each size; valid in this frame

    static void Add(const std::string& name, Shared<Texture> t);  // photos, downloads
    static void Remove(const std::string& name);
    static bool IsAdded(const std::string& name);
};
