// The elements that lie on each other in a cell.
#pragma once
#include "game/board/views/VEraseElementView.h"
#include "game/match3/model/VEraseCell.h"

namespace VMatch3 {
// Visits the elements from layer `top` down to the objects.
template <class Visit> void ForEachFrom(VElementLayer top, const VEraseCell& cell, Visit visit) {
    for (auto layer = static_cast<int>(top); layer <= static_cast<int>(VElementLayer::OBJECT); ++layer)
        if (VEraseElement* e = cell.Get(static_cast<VElementLayer>(layer))) visit(*e);
}

// Visits only the elements that have a view.
template <class Visit> void ForEachShownFrom(VElementLayer top, const VEraseCell& cell, Visit visit) {
    ForEachFrom(top, cell, [&](VEraseElement& e) {
        if (e.view) visit(e);
    });
}
}  // namespace VMatch3
