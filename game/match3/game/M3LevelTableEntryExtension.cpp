#include "game/match3/game/M3LevelTableEntryExtension.h"

#include "game/festival/VFestivalHelper.h"

namespace VMatch3::M3LevelTableEntryExtension {
// One of the game's settings, by how hard the level is; 0 for an easy one.
static int extra(const Level& level, int VTableGameConfig::Entry::* hard, int VTableGameConfig::Entry::* superHard) {
    auto config = VTableManager::GetGameConfigByID(1);
    return level.HardLevel == 1 ? (*config).*hard : level.HardLevel == 2 ? (*config).*superHard : 0;
}

static int factor(int percentMore) { return RoundToInt((percentMore + 100) / 100.0); }

int GetLevelCoinMult(const Level& level) {
    return factor(
        extra(level, &VTableGameConfig::Entry::HardLevelExtraCoin, &VTableGameConfig::Entry::SuperHardExtraCoin));
}

int GetLevelFestivalCurrencyMult(const Level& level) {
    const int mult = factor(extra(level, &VTableGameConfig::Entry::HardLevelExtraFestivalCoin,
                                  &VTableGameConfig::Entry::SuperHardLevelExtraFestivalCoin));
    return std::max(mult, GetOvertimeCurrencyMult());
}

int GetOvertimeCurrencyMult() {
    if (!VFestivalHelper::IsDuringFestivalOvertime()) return 1;
    auto festival = VTableManager::GetFestivalByID(VFestivalHelper::LatestFestivalId());
    return festival ? festival->OvertimeCurrencyMultiple : 1;
}

int GetLevelGemCount(const Level& level) {
    return level.GemReward +
           extra(level, &VTableGameConfig::Entry::HardLevelExtraGem, &VTableGameConfig::Entry::SuperHardLevelExtraGem);
}
}  // namespace VMatch3::M3LevelTableEntryExtension
