// Picks the cells that specials, boosters and board rules act on. Nothing here changes the board.
#pragma once
#include "game/match3/model/VEraseMap.h"

namespace VMatch3::VMapPickeUtil {
// NOT THERE YET: the picks of specials and of the board rules.

// One arm of a stripe: an entry for each step, `invalid` where there is no cell. It ends with the first cell that
// blocks blasts, or with `invalid` beyond the edge of the area.
List<VCoordinate> SameLineWithDirection(const VEraseMap& map, VCoordinate co, VDirection dir);
bool SameLineHHasJam(const VEraseMap& map, VCoordinate co);  // that can spread
bool SameLineVHasJam(const VEraseMap& map, VCoordinate co);
bool CanBeCleared(const VEraseMap& map, VCoordinate co);  // by one hit
}  // namespace VMatch3::VMapPickeUtil
