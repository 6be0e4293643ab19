#pragma once
#include "game/match3/model/VEraseCell.h"

namespace VMatch3 {
// What one segment keeps from falls, swaps and other matches. It lets go of the very same cells and elements, whatever
// has become of the board meanwhile.
struct Holds {
    std::vector<VEraseCell*> cells;
    std::vector<VEraseElement*> elements;

    void Block(VEraseCell& cell) {
        ++cell.BlockCount;
        cells.push_back(&cell);
    }
    bool Match(VEraseElement& e) {  // false when another segment has it
        if (e.GetCommonValue(VEraseElement::MATCHING)) return false;
        e.SetCommonValue(VEraseElement::MATCHING, 1);
        elements.push_back(&e);
        return true;
    }
    void Release() {
        for (VEraseCell* cell : cells) --cell->BlockCount;
        for (VEraseElement* e : elements) e->SetCommonValue(VEraseElement::MATCHING, 0);
        Forget();
    }
    void Forget() {
        cells.clear();
        elements.clear();
    }
};
}  // namespace VMatch3
