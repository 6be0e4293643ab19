// What others ask about the battle pass: which season runs, what a level is worth, how far a score reaches, and which
// rewards are still to be had.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/activities/pass/PassTheme.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/match3/game/PlayTypes.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/PlayerTypes.h"
#include "game/runtime/Clocks.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBattlePass.h"
#include "game/tables/defs/VTableBattlePassLevel.h"

class VGameDialogBase;

namespace VMatch3 {
class VEraseRuntimeData;
}

class VBattlePassHelper {
public:
    using Pass = Row<VTableBattlePass::Entry>;
    using PassLevel = Row<VTableBattlePassLevel::Entry>;
    using EventRow = Row<VTableEvent::Entry>;
    using GameMode = VMatch3::VGameMode;
    static constexpr const char* ActivityTag = "battle_pass";

    static Ptr<VBattlePassData> EventData();

    // ---- rows; null when there is none ----
    static Pass GetBattlePassEntry();  // of the player's season
    static List<PassLevel> GetBattleLevelEntries(int battlePassId);
    static PassLevel GetBattlePassLevelEntry(int battlePassId, int rewardLevel);
    static int PaidChestOf(PassLevel level);
    static int ChestOf(PassLevel level, bool isFree);  // -1 without a level
    static EventRow GetBattlePassEvtEntry();           // of the player's season
    static EventRow GetCurBattlePassEvtEntry();        // of the one that runs now
    static Row<VTableIapStore::Entry> GetBattlePassIapEntry();
    static std::string GetCurBattlePassBundleName();  // of the player's season; may be empty
    static VBattlePassType GetBattlePassType(int battlePassId);

    // ---- score and levels ----
    static int GetLevelByScore(int score);
    static int GetScoreByLevel(int level);      // from the very beginning until it is reached
    static int GetScoreOnThisLevel(int level);  // from the level before until it is reached
    static int GetBattlePassMaxLevel();
    static bool IsReachedMaxLevel();
    static bool CheckIsLevelUp(int oldScore, int newScore) {
        return GetLevelByScore(oldScore) != GetLevelByScore(newScore);
    }

    // ---- what a won level is worth: it falls with the attempts ----
    static constexpr int AttemptOfLeastScore = 3;  // all further ones score the same
    static int ScoreOfWin(int levelId, GameMode gameMode, int attempt, std::optional<float> pointsRatio);
    static int CalcAddScore(int levelId, GameMode gameMode, bool isNextPlay);  // now, or with one more attempt
    static int GetCurrentLevelCount(int levelId, GameMode gameMode) { return CalcAddScore(levelId, gameMode, false); }
    static bool WouldLevelUp(int levelId, GameMode gameMode);
    struct Begun {  // noted in a play that scores
        std::optional<float> pointsRatio;
    };
    // Whether a play earns something. mustOpenStatus: by the pass as it is now, not as it was when the level began;
    // maxLevelIgnore: nothing is earned any more when the last level of the pass is reached.
    static bool VerifyRuntimeData(const VMatch3::VEraseRuntimeData& runtime, bool mustOpenStatus, bool maxLevelIgnore,
                                  bool (*supportModeHandle)(GameMode));

    // The score of the last level, until the home screen has shown it.
    static void SetLastScore(int score) { _lastAddedScore = score; }
    static int GetAndClearLastScore() { return std::exchange(_lastAddedScore, 0); }
    static bool HaveNewScore();

    // ---- a pass that was paid for ----
    static constexpr int NoSeason = 0;
    static bool AcceptPass(int seasonOfOrder);  // whether it opens the paid track of the present season

    // ---- rewards. Level 0 has a free one only ----
    static List<int> GetRewardsNotClaimed();  // levels that are reached
    static bool HasRewardNotClaimed() { return !GetRewardsNotClaimed().empty(); }
    static bool IsFirstCanClaimReward(int level);  // he has claimed all free ones before it
    static bool IsBigRewardLevel(int level);
    static int GetNextLevelWithSpecialReward(int thisLevel);                           // else the last level
    static std::optional<VChestRewardItem> GetExtraChestRewardItem(int battlePassId);  // that comes with the purchase
    static std::optional<VChestRewardItem> HaveExtraPaidChest();
    static bool IsFreeSteps(const std::optional<VChestRewardItem>& extra);  // moves for a level
    static Dict<VItemType, int> GetBattlePassTotalItemNum(int battlePassId, bool isPaid);
    static std::string GetAvatarIcon();  // the first among the paid rewards; empty: none
    static std::string GetAvatarFrameIcon();
    static int GetBattlePassEnergyAddSum();
    static bool IsHaveExtraEnergyPlane(Pass pass) { return pass->EnergyMissileAddNum > 0; }

    // ---- open, supported, for how long ----
    static bool IsActivityOpen();
    static bool IsBattlePassSupport();
    static bool GoldenNameOpen();
    static bool IsResourceReady(const std::string& bundleName);         // also when there is no such bundle
    static bool IsNeedDownloadResource(const std::string& bundleName);  // not even fetched
    static ServerTime GetEndTime();                                     // seconds since 1970; -1 when it does not run
    static int GetUTCEndTime();  // for the club's server, which takes the date of the end as UTC
    static int ActivityCountDown();
    static bool IsAnyBattlePassPrenoticing();
    static int BattlePassPrenoticeCountdown();  // always 0: a season is announced without its time

    static Ref<VGameDialogBase> ShowBattlePassDialog(const std::string& otaBundle);  // none when it is open

private:
    static inline PerPlayer<int> _lastAddedScore = 0;
};
