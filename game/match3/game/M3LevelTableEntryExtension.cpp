#include "game/match3/game/M3LevelTableEntryExtension.h"

#include "game/festival/VFestivalHelper.h"

namespace VMatch3::M3LevelTableEntryExtension {
Extra ExtraOf(int hardLevel) {
    auto config = VTableManager::GetGameConfigByID(1);
    if (hardLevel == 1)
        return {config->HardLevelExtraGem, config->HardLevelExtraCoin, config->HardLevelExtraFestivalCoin};
    if (hardLevel == 2)
        return {config->SuperHardLevelExtraGem, config->SuperHardExtraCoin, config->SuperHardLevelExtraFestivalCoin};
    return {};
}

// Levels pay whole multiples: 50 percent more doubles, and so does 150.
static int factor(int percentMore) { return RoundToInt((percentMore + 100) / 100.0); }

int GetLevelCoinMult(const Level& level) { return factor(ExtraOf(level.HardLevel).coinPercent); }

int GetLevelFestivalCurrencyMult(const Level& level) {
    return std::max(factor(ExtraOf(level.HardLevel).festivalPercent), GetOvertimeCurrencyMult());
}

int GetOvertimeCurrencyMult() {
    if (!VFestivalHelper::IsDuringFestivalOvertime()) return 1;
    auto festival = VTableManager::GetFestivalByID(VFestivalHelper::LatestFestivalId());
    return festival ? festival->OvertimeCurrencyMultiple : 1;
}

int GetLevelGemCount(const Level& level) { return level.GemReward + ExtraOf(level.HardLevel).gems; }
}  // namespace VMatch3::M3LevelTableEntryExtension
