// What the board, the booster buttons and the modes must agree on about boosters.
#pragma once

namespace VMatch3::BoosterRules {
bool IsUnlimited(const std::string& boosterId);  // for a while, or in this level
bool IsTaughtNow(const std::string& boosterId);  // the tutorial of the player's level is about it
bool IsFreeInTutorial(const std::string& boosterId);
std::string SeenUnlockedKey(const std::string& userId, const std::string& boosterId);  // key of a preference

// ---- a booster is recommended to who keeps failing a main level, until he plays again ----
inline constexpr const char* KEY_SHOW_RECOMMEND_BOOSTER = "erase_game_show_recommend_booster";
std::string CheckRecommendBooster(int levelId);  // keeps what it has chosen; empty: none
void RecodeRecommendBooster(int levelId);        // it was shown: the next one comes later

// ---- what any mode needs to recommend one ----
// Chooses the suggested item's booster, else the one that the player has most of. What is locked at that level or
// unlimited now is left out; empty: everything is.
std::string PickRecommendation(int suggestedItemId, int level);
bool WasRecommendedLately();
}  // namespace VMatch3::BoosterRules
