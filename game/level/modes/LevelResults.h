// What a finished play means for the player and for the features around the levels. Each mode takes the steps that it
// has, in its own order. A win is booked in two parts, with the last goal and after the bonus: who takes a `Play&`
// counts or pays only what has come since the last time.
#pragma once
#include "game/activities/quests/CountQuest.h"
#include "game/level/VEraseManager.h"
#include "game/match3/game/VEraseRuntimeData.h"

namespace VMatch3::LevelResults {
using Play = VEraseRuntimeData;

// ---- quests and achievements ----
void CountAchievement(EAchievementType type, int count, bool notify = false);
void SendAchievementEvent(Play& play);
void SendSuccessAchievementEvent(const Play& play);
void BookWin(Play& play);          // counts the play for quests and achievements
void BookMainLineWin(Play& play);  // counts it for invitations too
void BeginResult(Play& play);      // after the bonus: clears the screen, and counts what that has added
void BeginLoss(Play& play);        // stops the music, and counts the play for quests and achievements

bool TakeResult(const GameEvents::EraseGameFinish& result);  // the first steps of most modes: was it won?

// ---- the player's record ----
void CountWin(const Play& play);  // and gives its energy back
void SendDebugCounts(int failedAttempts);

// ---- rewards ----
int BonusCoins(const Play& play);
int ChallengeTickets(const Play& play);
int CoinsBeforeHardness(const Play& play);
int LevelCoins(const Play& play);  // with what a hard level of the table pays more
void PayCoins(Play& play, int coins, const char* source);
int PayGems(Play& play, int basic, int hardLevel);    // in all, with what a hard level pays more
void PayLostLevelBonus(Play& play);                   // with the last goal only: it pays each time
int PayFestivalCurrency(Play& play, int multiplier);  // in all; the play keeps it to be shown
int FestivalMultiplier(const Play& play);

// ---- timed events ----
void GrantPalaceKey();
void FeedPiggyBank(int coins, int basicCoins);
void FeedPiggyBankInAll(int coins, int basicCoins, const Callback<>& then);  // after the bonus; and shows it

// ---- dialogs ----
Callback<bool> UnlessEnded(const Shared<Play>& play, const Callback<bool>& goOn);  // a yes needs moves to go on with
void ShowLevelComplete(const Shared<Play>& play, int coins, const Callback<>& whenClosed);
// What follows a dialog or a video of a level belongs to that level: another phone may have ended it meanwhile.
Callback<> IfStillThere(const Callback<>& action);
template <class First, class... Rest> Callback<First, Rest...> IfStillThere(const Callback<First, Rest...>& action) {
    return loose([action, play = VEraseManager::CurrentPlay()](First first, Rest... rest) {
        if (play && VEraseManager::CurrentPlay() == play) action(first, rest...);
    });
}
void AfterFailureAdvert(const Callback<>& then);  // a moment after it, if still there
void ShowRestart(VGameMode mode, int levelId, const std::string& boosterId = {});

// ---- analytics ----
struct Awards {
    int coins = 0, bonusCoins = 0, gems = 0, festivalCurrency = 0;
};
int MovesOrSecondsLeft(const Play& play, bool success);
void ReportWin(const Play& play, const Awards& awards);
// For analytics the only gems of master, elite and extra levels are the lost-level bonus, whether it was paid or not.
void ReportWinBesideMainLevels(const Play& play, int festivalCurrency);
void ReportLoss(const Play& play, VEraseExitOption option);
void ReportBoosters(const Shared<Play>& play);
}  // namespace VMatch3::LevelResults
