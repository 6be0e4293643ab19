// The steps that the modes take before a level: its price, and the settings that the running events bring into it.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"

namespace VMatch3::LevelStart {
// ---- energy ----
bool HasEnergy();
void WhenThereIsEnergy(const Callback<>& then);  // at once, or when the player has got some
void TakeEnergy(VEraseMapExtraData& settings);   // none while it is unlimited, which the settings note

// ---- what the player sees first ----
void SetMainLevelBackground(int levelId, VGameMode mode);
void ShowPregameDialog(VGameMode mode, int id, int index = 0, const std::string& hintBoosterId = {});

// ---- the settings of a play ----
Shared<VEraseMapExtraData> NewSettings(Shared<VEraseMapData> lastPage);  // with the test group's rules
void AddFestivalSkins(VEraseMapExtraData& settings);
void AddFestivalCurrency(VEraseMapExtraData& settings, bool isWeeklyChallenge);  // the challenge has a rate of its own
void AddTimedEvents(VEraseMapExtraData& settings);  // all that is no guest (VEraseStepHelper.h)
void AddUnlimitedSteps(VEraseMapExtraData& settings, int levelId);

// Whether the player's coins pay for all furniture of the main houses.
struct CoinsForFurniture {
    bool suffice = false;
    int64_t leftOver = 0;
};
CoinsForFurniture AskCoinsForFurniture();

// ---- off it goes ----
void Launch(int levelId, const VEraseRuntimeData::Pages& pages, const Shared<VEraseMapExtraData>& settings,
            const List<ReplaceBooster>& usedItems, int constantWinId, VGameMode mode);
// Launches one of the home's levels, with the win streak, and reports that to analytics.
void LaunchMainLine(int levelId, const VEraseRuntimeData::Pages& pages, const Shared<VEraseMapExtraData>& settings,
                    const List<ReplaceBooster>& usedItems, VGameMode mode,
                    const VEraseMapExtraData::Protection& protection = {});
std::string RunningPlayId();  // empty when none runs
}  // namespace VMatch3::LevelStart
