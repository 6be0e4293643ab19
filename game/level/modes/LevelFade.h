// Levels begin and end under a cover.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"

namespace VMatch3::LevelFade {
// Covers the screen, loads what the last page needs, and starts the level. When that is refused or fails, the cover
// opens on the home: its energy goes back, and `giveBack` returns what else the mode took for it. Without pages (the
// level's row or file is missing) that happens at once.
void Enter(const VEraseRuntimeData::Pages& pages, bool endLastGame, Function<bool()> playGame,
           Callback<> giveBack = {});

// Covers the screen and closes the level. `arrive` sets up what comes next, and calls what it gets when that stands.
void Leave(Callback<Callback<>> arrive, Callback<> whenUncovered, const std::string& fadeOutClip = {});
void LeaveLost();                                  // for the home, and its pop-ups after a loss
void LeaveWon(Shared<VEraseRuntimeData> runtime);  // for the home, and its pop-ups after a win

// ---- steps for those who go elsewhere ----
void Cover(Callback<Callback<>> whenCovered, Callback<> whenUncovered, const std::string& fadeOutClip = {});
void ShowHome();
void PauseMusic(bool pause);
Callback<> PopUps(VPopCondition condition);
void TryToFlyPalaceKey(const VEraseRuntimeData& runtime);  // the pop-ups after a win wait for a key that flies
}  // namespace VMatch3::LevelFade
