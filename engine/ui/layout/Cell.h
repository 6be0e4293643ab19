// What layouts are made of: cells that measure what they hold and then share out the room there is.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace layout {
struct Piece {  // something that is drawn and is no object of its own
    enum Kind : char { None, Picture, Words, Shade } kind = None;
    std::string name;   // of the picture, or the text
    std::string style;  // of the text
    bool operator==(const Piece&) const = default;
};

struct Cell {
    enum Flow : char { Single, Row, Column, Grid, Stack } flow = Single;
    Ref<SceneObject> object;  // gets the cell's place
    Piece piece;              // is drawn there, behind all objects
    std::vector<Cell> cells;

    Vector2 size;    // 0: as large as what it holds
    Vector2 least;   // but not smaller
    float most = 0;  // nor wider
    Vector2 padding, gap{18, 18};
    Vector2 align{.5f, .5f};  // of its cells in the room that is left; (0, 0) is the lower left corner
    int columns = 1;          // of a grid, at most; 0: as many as look good
    bool even = false;        // its cells become as large as the largest
    bool stretch = false;     // takes all the width of its column, or the height of its row
    bool yields = false;      // in a row: is measured last, in the width that is left
    bool grow = false;        // takes what the others leave

    struct Pin;
    std::vector<Pin> pins;  // lie over it and take no room

    Vector2 measured;
    Box area;  // where it stands

    void Add(Cell c);  // nothing when that holds nothing
    void Hang(Vector2 at, Vector2 offset, Cell c, Vector2 pivot = {.5f, .5f});
    void Cover(Cell c);             // lies over all of it
    void Measure(float width = 0);  // that it may take; 0: all it wants
    void Arrange(const Box& place);
    template <class F> void Each(F f) const;  // itself, then all that it holds, what lies behind first

private:
    int across_ = 1;  // the columns that a grid has room for
    Vector2 content(float width);
    Vector2 gridContent(float width);
    Vector2 rowContent(float width);
    void arrangeLine(const Box& in);
    void arrangeGrid(const Box& in);
};
struct Cell::Pin {
    Vector2 at, offset;  // its pivot: a part of the cell's area, and from there
    Cell cell;
    Vector2 pivot{.5f, .5f};
    bool covers = false;
};
template <class F> void Cell::Each(F f) const {
    f(*this);
    for (const Cell& c : cells) c.Each(f);
    for (const Pin& p : pins) p.cell.Each(f);
}

Vector2 SizeOf(const SceneObject& o, float width);  // that an object wants

Cell Of(const Ref<SceneObject>& object, Vector2 size = {});  // nothing when it is hidden
Cell Picture(std::string name, Vector2 size);
Cell Words(std::string text, std::string style);
Cell Line(Cell::Flow flow, float gap, std::vector<Cell> cells = {});
Cell Skinned(Cell c, std::string skin, Vector2 padding = {});
Cell Space();  // takes what the others leave
}  // namespace layout
