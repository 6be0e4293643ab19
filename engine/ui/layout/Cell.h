// The sums of a layout: cells measure what they hold, and then share out the room there is.
#pragma once
#include "engine/ui/layout/LayoutGroup.h"

class Text;

namespace layout {
struct Cell {
    struct Pin;

    SceneObject* object = nullptr;
    const Text* text = nullptr;          // that it shows
    const LayoutGroup* group = nullptr;  // says how its cells stand
    std::vector<Cell> cells;
    std::vector<Pin> pins;  // lie over it and take no room

    Vector2 size;               // 0: as large as what it holds
    bool isSizeForced = false;  // the object has not got that size yet
    Vector2 least;              // it is never smaller than this
    float most = 0;             // it is never wider than this; 0: no limit
    bool stretch = false;       // takes all the width of its column, or the height of its row
    bool grow = false;          // takes what the others leave

    Vector2 measured;
    Box area;  // where it stands

    bool IsVoid() const;            // there is nothing to make room for
    void Measure(float width = 0);  // that it may take; 0: all it wants
    void Arrange(const Box& place);

private:
    float widthOfPins();
    Vector2 content(float width);
    Vector2 pileContent(float width);
    Vector2 rowContent(float width);
    Vector2 gridContent(float width);
    void arrangeLine(const Box& in);
    void arrangeGrid(const Box& in);
    void arrangeStack(const Box& in);
    void arrangeRing(const Box& in);
    void arrangePins();
    Vector2 stretchedOver(Vector2 room) const { return {size.x > 0 ? size.x : room.x, size.y > 0 ? size.y : room.y}; }

    int across_ = 1;  // the columns that a grid has room for
};

struct Cell::Pin {
    Cell cell;
    Vector2 at, by;  // this point of the parent, and that of the cell
    Vector2 offset;
    bool covers = false;
    float beyond = 0;  // what covers reaches so far over each edge
    float hold = 0;    // 0: the parent does not care how wide it is
};
}  // namespace layout
