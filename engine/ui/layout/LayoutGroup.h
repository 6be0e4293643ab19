#pragma once
#include "engine/ui/layout/Layout.h"

NAMED_ENUM(LayoutFlow, Row, Column, Grid)
template <> const engine::Codec& engine::codec<LayoutFlow>();

// Places all active children of its object. Switched off, it leaves them where they are.
class LayoutGroup : public Layout {
public:
    PROP(LayoutFlow, flow) = LayoutFlow::Column;
    PROP(Vector2, spacing) = { 18, 18 };
    PROP(Vector2, padding);               // at the sides, and above and below
    PROP(Vector2, align) = { .5f, .5f };  // of the children in the room that is left
    PROP(int, columns) = 0;               // of a grid; 0: as many as look good
    PROP(Vector2, cellSize);              // of a grid; 0: the children's own
    PROP(bool, even) = false;             // all as large as the largest
    PROP(bool, fit) = false;              // as large as its children need
    PROP(std::string, skin);              // behind them: "@card"

private:
    layout::Cell Plan() const override;
    bool OwnSize() const override { return fit && !Rectangle().arranged; }
};

// What a child says to the layout around it.
class LayoutElement : public Component {
public:
    PROP(bool, ignoreLayout) = false;
    PROP(Vector2, size);  // 0: as large as it is
    PROP(bool, grow) = false;
    PROP(bool, stretch) = false;
};
