// Counts of one page for tasks, tournaments and brand events.
#pragma once
#include "engine/core/Dict.h"
#include "engine/core/List.h"
#include "game/match3/model/BoardEnumsFwd.h"

namespace VMatch3 {
struct VEraseStatistics {
    // Specials, made outside the bonus mode.
    int genSpecialCount = 0, makeSquare = 0, makeLineErase = 0, makeBomb = 0, makeColorErase = 0;
    int useColorErase = 0, useOneErase = 0, useDoubleBomb = 0, useLineErase = 0;  // not counted: always 0
    int specialSwap = 0;
    List<std::pair<VElementGroup, VElementGroup>> specialSwapInfo;
    Dict<VElementName, int> _eraseElementsCount;  // outside the bonus mode
    int increasedScore = 0;                       // of the energy; readers may take it and clear it
    int coinCollect = 0;                          // what the level paid
    int tournamentScore = 0, BrandTourScore = 0, BrandTreasureScore = 0;
    Dict<VElementName, int> juiceElements;

    void EraseElement(VElementName name, bool inBonus) {
        if (!inBonus) ++_eraseElementsCount[name];
    }
    void SpecialSwap(VElementGroup a, VElementGroup b) { specialSwapInfo.emplace_back(a, b); }
    void Reset() { *this = {}; }
};
}  // namespace VMatch3
