#pragma once
#include <string>

#include "engine/view/Painted.h"

// All pictures by name. Names that begin with "@" are pieces of the theme, "@button.buy"; "Rooms/winter/chair_1" is the
// content's file of that name, a drawing; the others stand in content/pictures.json and content/Pictures, or were
// added. A name nobody knows is a tile in a colour of its own.
class Pictures {
public:
    static bool Has(const std::string& name);
    static bool HasOwnSize(const std::string& name);  // a drawing or a photo: the rest is painted as large as it shows
    static Vector2 SizeOf(const std::string& name);   // when nobody says how large it shall be

    // Painted once for each size; valid in this frame. A frame that cannot wait for it (see Painters) gets the nearest
    // size that is there.
    static const Painted& Get(const std::string& name, Vector2 pixels);
    // The nearest size that is there; orders nothing.
    static const Painted& AsItWas(const std::string& name, Vector2 pixels);
    static void PaintAhead(const std::string& name, Vector2 pixels);  // what is large and will be needed; never waits

    // What covers the screen while it changes has to be there in that very frame: it is painted ahead, and kept until
    // another takes its place.
    static void ReadyScenery(const std::string& name, Vector2 pixels);

    static void ForgetUnseen();  // frees what nobody has drawn for some time; it is painted again when it is needed

    static void Add(const std::string& name, Shared<Texture> t, const Borders& borders = {});  // photos, downloads
    // Adds a PNG file; false for what is none. Painters decode it, and until then nothing is seen.
    static bool AddFile(const std::string& name, std::string png, const Borders& borders = {});
    static void Remove(const std::string& name);
    static bool IsAdded(const std::string& name);
};
