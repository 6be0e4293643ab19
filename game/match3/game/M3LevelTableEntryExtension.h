// What a hard level pays more.
#pragma once
#include "game/tables/defs/VTableM3Level.h"

namespace VMatch3::M3LevelTableEntryExtension {
using Level = VTableM3Level::Entry;

struct Extra {
    int gems = 0, coinPercent = 0, festivalPercent = 0;
};
Extra ExtraOf(int hardLevel);
int GetLevelCoinMult(const Level& level);
int GetLevelFestivalCurrencyMult(const Level& level);
int GetOvertimeCurrencyMult();  // of all levels, when the festival is over and its shop is still open; else 1
int GetLevelGemCount(const Level& level);
}  // namespace VMatch3::M3LevelTableEntryExtension
