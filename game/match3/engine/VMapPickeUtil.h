// Picks the cells that specials, boosters and board rules act on. No element changes by that. Scans go column by
// column through the current sub-area.
#pragma once
#include "game/match3/engine/VEraseMsg.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
class VEraseFlow;

namespace VMapPickeUtil {
using Cells = List<VCoordinate>;

template <class F> void scan(const VEraseMap& map, F f) {  // calls it for each cell of the current sub-area
    for (VCoordinate co : map.currentSubArea().Columns())
        if (VEraseCell* cell = map.GetCell(co)) f(*cell);
}

// ---- rockets ----
struct RocketRequest {
    int count = 1;                   // of targets
    bool hasJam = false;             // the rockets spread jam
    List<VEraseElement*> squares{};  // the specials that fire them
    Msgs patterns{};                 // what the same blast sends out already
    VMsgName msg = MSG_NONE;         // what the first one carries: MSG_SQUARE_LINE_H ..., or nothing
};
Cells GetRocketTarget(const RocketRequest& request, VEraseFlow& flow);  // at most `count`; may use up level presets
// On the board as it stands. Only the first generation spares these groups.
Cells GetRocketTarget(int count, const List<VElementGroup>& ignoreGroup, VEraseFlow& flow);

// ---- lines ----
Cells SameLineH(const VEraseMap& map, VCoordinate co);  // every place of the area, cell or not
Cells SameLineV(const VEraseMap& map, VCoordinate co);
bool SameLineHHasJam(const VEraseMap& map, VCoordinate co);  // jam that can spread
bool SameLineVHasJam(const VEraseMap& map, VCoordinate co);
// One arm of a stripe: an entry for each step, `invalid` where there is no cell. It ends with the first cell that
// blocks blasts, or with `invalid` beyond the edge of the area.
Cells SameLineWithDirection(const VEraseMap& map, VCoordinate co, VDirection dir);
Cells ThreeLine(const VEraseMap& map, VCoordinate center);  // three rows and three columns, up to what blocks them
Cells JamThreeLine(const VEraseMap& map, VCoordinate center, bool originJam);  // where such a blast spreads jam
// Up to where its six beams are seen to fly.
EraseAnimSink::Edges GetThreeLineEdges(const VEraseMap& map, const Cells& erased, VCoordinate center);

// ---- areas ----
Cells Bomb(const VEraseMap& map, VCoordinate co, bool ignoreCenter = false);  // places without a cell too
Cells SuperBomb(const VEraseMap& map, VCoordinate co);
Cells FullScreen(const VEraseMap& map);                            // every place of the area
Cells SquareArea(const VEraseMap& map, VCoordinate co);            // a cell and its four neighbours
Cells SquareSquareArea(const VEraseMap& map, VCoordinate center);  // 3 x 3

// ---- pieces that are free to be taken ----
Cells SameColor(const VEraseMap& map, int color);
struct Colored {
    int color;
    Cells cells;
};
Colored MaxColor(const VEraseMap& map);  // the colour with the most pieces, the lower one of two
Cells AllPaw(const VEraseMap& map);
VEraseElement* BonusSpecial(const VEraseCell& cell);  // the special that the bonus mode can fire there

// ---- where something new comes; `except` is changing already; `invalid` when nowhere ----
VCoordinate CollectionGen(const VEraseMap& map, VCoordinate center, const Cells& except);
VCoordinate GiftBoxDrop(const VEraseMap& map, VCoordinate center, const Cells& except);
VCoordinate GenSpreadSand(const VEraseMap& map, const Cells& sands, const Cells& except);
struct Freeze {
    VCoordinate cell, iceberg;
};
std::optional<Freeze> GenIce(const VEraseMap& map, const Cells& icebergs, const Cells& except);
Cells GenBubble(const VEraseMap& map);  // at most four

// ---- lookups; coordinates are those of the elements, each once ----
Cells GetIceBergs(const VEraseMap& map);
Cells GetLayerOneJewelryBoxs(const VEraseMap& map);  // open ones
Cells GetSpreadSands(const VEraseMap& map);
List<VEraseElement*> GetEnergyBombList(const VEraseMap& map);
Dict<int, List<VErasePhoneElement*>> GetPhoneLines(const VEraseMap& map);          // in the order of their cells
VEraseEnergyBombElement* EneryBobm(const VEraseMap& map, const VEraseElement& e);  // the bomb that e charges
List<VEraseRopeElement::EraseRope> GetEraseRope(const VEraseMap& map, const VEraseRopeElement::Ropes& ropes);
VEraseElement* GetPackingBoxCenter(const VEraseMapBase& map, VCoordinate co);
Cells GetPackingBoxCos(const VEraseMapBase& map, VCoordinate co);  // of the box that a place belongs to, centre first
// Whether a match bomb is in the middle of its match, and so fires a line in this direction.
bool IsMatchBombCenter(const VEraseMsg& msg, const VEraseElement& e, bool horizontal);
bool CanBeCleared(const VEraseMap& map, VCoordinate co);  // by one hit
}  // namespace VMapPickeUtil
}  // namespace VMatch3
