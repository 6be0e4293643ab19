#include "engine/ui/layout/LayoutGroup.h"

#include "engine/data/Codec.h"
#include "engine/scene/Template.h"

TYPE_NAME(LayoutGroup, "LayoutGroup");
TYPE_NAME(LayoutElement, "LayoutElement");

template <> const engine::Codec& engine::codec<LayoutFlow>() { return byName<LayoutFlow>(); }

static bool fillsParent(const SceneObject& o) {
    Rect* r = engine::rectOf(o);
    return r && r->anchorMin != r->anchorMax;
}

layout::Cell LayoutGroup::Plan() const {
    using layout::Cell;
    Cell all = layout::Line(static_cast<Cell::Flow>(Cell::Row + static_cast<int>(flow)), 0);
    for (const Ref<SceneObject>& child : object->Children()) {
        Ref<LayoutElement> e = child->Get<LayoutElement>();
        if ((e && e->ignoreLayout) || (Rectangle().arranged && fillsParent(*child))) continue;
        Cell c = layout::Of(child, flow == LayoutFlow::Grid && cellSize.x > 0 ? cellSize : e ? e->size : Vector2());
        if (e) {
            c.grow = e->grow;
            c.stretch = e->stretch;
        }
        all.Add(std::move(c));
    }
    all.gap = spacing;
    all.padding = padding;
    all.align = align;
    all.even = even;
    all.columns = columns;
    const Rect& frame = Rectangle();
    if (fit && frame.anchorMin.x != frame.anchorMax.x) all.size.x = frame.Size().x;  // as wide as what it scrolls in
    if (!skin.empty() && !all.cells.empty()) all.piece = {layout::Piece::Picture, skin, {}};
    return all;
}
