// A tournament about a colour needs that colour on every board: where it never falls, it stands in for another one.
#pragma once
#include "game/match3/model/VEraseMapData.h"

namespace VMatch3 {
struct TournamentColor {
    VElementName replaced{}, shown{};

    // Always the same for a level. None without such a tournament, or when the page has the colour, or no other.
    static std::optional<TournamentColor> For(const VEraseMapData& page, int levelId);
    static int NumberOf(VElementName color);  // 1 to 6
    void RenameGoal(VEraseMapData& page) const;
};
}  // namespace VMatch3
