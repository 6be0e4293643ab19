// Moves a layout and sets its gaps by how many children it has. The first entries are for one child; the last of each
// list is never used, and more children than that get neither an offset nor gaps. No screen has one yet.
#pragma once
#include "engine/ui/layout/LayoutGroup.h"

class VLayoutOffsetByChildCount : public Component {
public:
    PROP(List<Vector2>, Offset);
    PROP(List<Vector2>, Spaces);         // only grids use the y
    OPTIONAL_NODE(LayoutGroup, Layout);  // without one: that of its own object

    void Refresh();  // after the children have changed

private:
    void Wake() override;
    Vector3 originPos;
};
