// Finds matches: linked elements of one group and colour, cut into the shapes that make specials.
#pragma once
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
struct VErasePattern {
    PatternName name = PatternName::NONE;
    List<VCoordinate> elements;  // the anchor first
    VCoordinate center;          // where a special is made
};

namespace VPatternUtil {
using Elements = List<VEraseElement*>;

// All matches through these elements, or in the whole current sub-area.
List<VErasePattern> FindErasePatterns(VEraseMap& map, const Elements& elements);
List<VErasePattern> FindErasePatterns(VEraseMap& map);
std::optional<VErasePattern> FindOneErasePattern(VEraseMap& map, const Elements& elements);  // the best one
// The first simple shape through one cell. It asks neither for falling nor for matching elements.
std::optional<VErasePattern> FindEasyPattern(const VEraseMap& map, VCoordinate co, bool considerSubArea);
bool HasEasyPattern(const VEraseMap& map, VCoordinate co, bool considerSubArea);

// Tells for many swaps whether they would make such a shape, without making them.
class MoveFinder {
public:
    explicit MoveFinder(const VEraseMap& map);
    bool WouldMatch(VCoordinate piece, VCoordinate there);  // when it changes places with the one beside it
    bool IsMove(VCoordinate from, VCoordinate to);          // the board accepts the swap, and something comes of it

private:
    const VEraseMap& map_;
    MatchKeys keys_;
};

Elements FindLinkedElements(VEraseMap& map, VEraseElement& e);  // empty for fewer than 3
List<Elements> FindLinkedElements(VEraseMap& map, const Elements& elements);
bool CanElementBeLinked(const VEraseMap& map, VCoordinate co, const VEraseElement& base);
bool isExploreBlocked(VCoordinate center, VCoordinate checkPoint, const VEraseMap& map);
}  // namespace VPatternUtil
}  // namespace VMatch3
