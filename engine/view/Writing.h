#pragma once
#include <optional>
#include <string_view>

#include "engine/core/List.h"
#include "engine/core/Pointers.h"
#include "engine/view/Texture.h"
#include "engine/view/Theme.h"

class Pen;
struct Glyph;
template <class T> class Painting;

// A text that is broken into lines and ready to be drawn. It knows <size=40> and <color=#FF655D>;
// <b> and <i> are left out and change nothing.
class Writing {
public:
    Writing() = default;
    Writing(std::string_view text, const TextStyle& style, float width);  // 0: lines break only where the text says so

    static Vector2 SizeOf(const std::string& text, const std::string& style);  // in one line

    Vector2 size;
    int Letters() const { return letters_.Count(); }
    void MakeSolid();  // whatever alpha the colour tags have
    // align: 0 to the left, 1 to the right. Of the letters only the first `revealed` are shown; negative: all. A pen
    // that is not white gives them its colour. False, and nothing drawn: a letter has still to be painted.
    bool Draw(Pen& pen, const Box& area, float align, float sharpness, int revealed = -1);

private:
    struct Letter {
        char32_t code;
        int size;
        std::optional<Color> color;  // of a tag
        float x = 0;
        int line = 0;
        Shared<Painting<Glyph>> shown{}, ordered{};  // the first stays until the second is done
        const Glyph* glyph = nullptr;                // the one that is shown
        float sharpness = 1;                         // for which that one was painted
    };
    void parse(std::string_view text);
    void breakLines(float width);
    float widthOf(size_t from, size_t to) const;
    void order(float sharpness, bool white);
    void collect();
    bool isPainted() const;

    TextStyle style_;
    List<Letter> letters_;
    List<float> widths_;   // of the lines
    float sharpness_ = 0;  // that the letters were ordered for
    bool white_ = false;   // the letters are white, so that the pen can colour them
};
