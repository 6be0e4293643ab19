#pragma once
#include "engine/core/List.h"
#include "game/match3/model/BoardEnums.h"
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
NAMED_ENUM(HintMergeType, Color = 1, Bomb, Line_HV, Line_H, Line_V, Square)

struct HintMove {                                 // a possible move
    PatternName patternName = PatternName::NONE;  // NONE for a double tap or two specials
    VCoordinate from, to;
    List<VCoordinate> cos;  // to show: for a match its other cells and then `to`
    int weight = 0;

    List<VCoordinate> GetCoordinatesIncludingCosListAndMoveCoses() const;  // each once
    // Where the piece stands that only makes room for the match. `invalid` when both ends of the move lie beside it.
    VCoordinate GetCoNotEraseAfterHint() const;
};
}  // namespace VMatch3
