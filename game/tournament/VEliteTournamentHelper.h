// What everybody asks about the elite tournament, which is for those who have won all levels.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableAllPassTournament.h"
#include "game/tournament/VEliteTourData.h"

namespace VJson {
class OnlineLevelInfos;
}

class VEliteTournamentHelper {
public:
    static constexpr const char* ActivityTag = "all_pass_tournament";
    static Ptr<VEliteTourData> EventData();

    // ---- its rows; none while there never was one ----
    static int CurrentEventId();
    static Row<VTableEvent::Entry> EventEntry();
    static Row<VTableAllPassTournament::Entry> EliteTourEntry();
    static Row<VTableTournament::Entry> TournamentEntry();
    static std::string BundleName();
    static bool IsOtaBundleReady();

    // ---- its state ----
    static bool IsEventRunning();
    static bool IsEventSettling();  // it is over, and its rewards are due
    static bool IsEventCompleted();
    static int GetCountDown();

    // ---- the levels that the server has released ----
    static void SetMaxLevelInfo(const Shared<VJson::OnlineLevelInfos>& infos) { _maxLevelInfos = infos; }
    static int GetMaxLevel();      // -1: not known
    static bool IsPassAll();       // also when the server names no level for the player's group
    static bool HaveNewVersion();  // there are levels that this version of the game lacks

    // ---- rewards of the places ----
    static int GetRankHasReward();            // so many places earn something
    static bool IsReachRewardRank(int rank);  // from 1
    static int GetChestOfRank(int rank);      // -1: none

    // ---- when levels come out while it runs, the player hears of them once after it ----
    static void DelayNewLevelOpen();
    static bool IsNewLevelDelay();  // true only once, and then the caller tells him

    // ---- what the last level has brought, until the ranking shows it ----
    static int LastScore() { return _lastScore; }
    static void SetLastScore(int score) { _lastScore = score; }
    static int GetAndClearLastScore() { return std::exchange(_lastScore, 0); }

private:
    static inline Shared<VJson::OnlineLevelInfos> _maxLevelInfos;
    static inline PerPlayer<int> _lastScore = 0;
};
