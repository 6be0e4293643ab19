/*
 * Wake remembers where the layout stands, and Refresh adds its offset to that place, so repeated
 * calls do not pile up.
 */
#include "game/ui/widgets/VLayoutOffsetByChildCount.h"

#include "engine/data/Codec.h"

TYPE_NAME(VLayoutOffsetByChildCount, "VLayoutOffsetByChildCount");

void VLayoutOffsetByChildCount::Wake() {
    if (!Layout) Layout = object->Get<LayoutGroup>();
    originPos = Layout->object->position;
}

void VLayoutOffsetByChildCount::Refresh() {
    int count = Layout->object->ChildCount();
    // Without children the layout keeps its last position and gaps.
    if (count < 1) return;
    auto entryOf = [count](const List<Vector2>& list) { return count < list.Count() ? list[count - 1] : Vector2(); };
    Layout->object->position = originPos + entryOf(Offset);
    Vector2 space = entryOf(Spaces);
    // Outside a grid the x serves both directions, so the y of the entry has no effect.
    Layout->spacing = Layout->flow == LayoutFlow::Grid ? space : Vector2{space.x, space.x};
}
