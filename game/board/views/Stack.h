// The elements that lie on each other in a cell.
#pragma once
#include "game/board/views/VEraseElementView.h"
#include "game/match3/model/VEraseCell.h"

namespace VMatch3 {
// From that layer down to the objects.
template <class Visit> void ForEachFrom(VElementLayer top, const VEraseCell& cell, Visit visit) {
    for (auto layer = static_cast<int>(top); layer <= static_cast<int>(VElementLayer::OBJECT); ++layer)
        if (VEraseElement* e = cell.Get(static_cast<VElementLayer>(layer))) visit(*e);
}

// From that layer down to the objects, but only those that have a view.
template <class Visit> void ForEachShownFrom(VElementLayer top, const VEraseCell& cell, Visit visit) {
    ForEachFrom(top, cell, [&](VEraseElement& e) {
        if (e.view) visit(e);
    });
}

// The turn of what is drawn for pieces that fall downwards, in degrees.
inline float TurnOfFall(VDirection direction) {
    switch (direction) {
        case VDirection::LEFT: return -90;
        case VDirection::TOP: return 180;
        case VDirection::RIGHT: return 90;
        default: return 0;
    }
}
}  // namespace VMatch3
