// What everybody asks about the level tournament. While none is open the answers tell of the closed one, which may
// still have to be settled.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/tables/VTableManager.h"
#include "game/tournament/TournamentTypes.h"

class UIRankData;
class VGameDialogBase;
class VMainTournamentRankDialog;
class VTournamentData;

class VTournamentHelper {
public:
    static constexpr const char* ActivityTag = "tournament";
    using Tournament = Row<VTableTournament::Entry>;

    // ---- the tournament of now ----
    static VTournamentState TournamentState() { return _state; }
    static bool IsOpen() { return _state == VTournamentState::OPEN; }
    static Ptr<VTournamentData> TournamentData();
    static Tournament GetTournamentTableEntry();
    static int GetTournamentTableEventId();
    static bool IsBeginner();
    static bool IsLastTableEntryNull();                 // what was closed cannot be settled
    static bool IsSettlementNotCompleted();             // it waits for its rewards
    static bool IsEndShowRank();                        // its final list can still be seen
    static bool HasSomethingAfterTheEnd();              // a reward that waits, or the final list
    static int TournamentCountDown();                   // seconds
    static int GetTournamentEventId(bool& isBeginner);  // the unique id of the one that should be open; -1: none
    static std::string GetTournamentIconPath();
    static std::string GetTournamentBundlePath();  // empty: it needs none
    static bool IsResourceNeedDownloaded();

    // ---- its kind ----
    static std::string GetTourmentType();
    static bool IsCommon() { return GetTourmentType() == "common"; }
    static bool IsTournamentRaceType() { return GetTourmentType().starts_with("race"); }
    static std::string TournamentTarget();  // the piece that scores
    static std::string GetBiSlotName();
    static std::string GetShareId(int rank);
    static bool IsShareOtaResReady();

    // ---- divisions: a tournament for each, the lowest first ----
    static List<Tournament> GetDivisionTourEntries(int eventId);  // none when it has no divisions
    static bool IsTournamentDivision();
    static int TableDivisionUp() { return GetTournamentTableEntry()->DivisionUp; }
    static int TableDivisionDown() { return GetTournamentTableEntry()->DivisionDown; }
    static void CheckShowUpOrDown(bool& isUp, bool& isDown);
    static int GetTournamentIdForEventParam(int eventId, int& index);  // of the player's division; -1: none

    // ---- rewards of the places; slot 0 is the first ----
    static int GetChestByIndex(Tournament row, int slot);         // that he would get now
    static int GetReceiveChestByIndex(Tournament row, int slot);  // that he got last
    static int GetRankHasReward();                                // so many places earn something
    static bool IsReachRewardRank(int64_t rank) { return rank >= 1 && rank <= GetRankHasReward(); }

    // ---- chests for points on the way ----
    static bool IsProcChestCanClaim(int idx);
    static bool IsProcChestClaimed(int idx);
    static int GetNextProcReward();  // -1: none

    // ---- what the last level brought, until each of these has shown it ----
    enum class ChangeScoreKey { FlyAnim, BtnTip };  // the flight to the button; a tip there, which does not exist yet
    static void UpdateChangeScore(int score);
    static void ResetChangeScore(ChangeScoreKey key);
    static int GetChangeScore(ChangeScoreKey key);  // -1: nothing yet

    // ---- who fills the list ----
    static Dict<int, int> GetRobots(Tournament row);  // how many of each
    static int GetRobotCount(Tournament row);
    static List<std::string> GetPlayerNamesCurLang();
    static std::string GetRandomPlayerName();
    static List<Row<VTableHeadSculpture::Entry>> GetRobotHeadIcons();
    static List<Row<VTableHeadFrame::Entry>> GetRobotHeadFrames();

    static void UpdateCurRank(int rank);  // the record keeps the one before too

    // ---- VTournamentHelperDialogs.cpp: dialogs of the tournament's bundle ----
    static std::string GetCommonRankDialogName();
    // The callback gets none when the dialog was open before, or could not be loaded.
    static void ShowTournamentMainDialog(Callback<Ref<VGameDialogBase>> callBack,
                                         const Shared<UIRankData>& lastRankData = nullptr);
    static Ref<VMainTournamentRankDialog> ShowOpenMainTournamentRankDialog();
    static Ref<VGameDialogBase> ShowTournamentDetailDialog();
    static void ShowHelp(const std::string& dialogName);
    static void OpenTournamentRankDialog(Callback<> callback = {});  // whichever is right now; for buttons elsewhere
    static void HandleSettlementTourNotExist(const Ref<VGameDialogBase>& dialog);
    static bool CheckHintChangeName();      // the player has followed the hint that he can change his name
    static bool SaveHintChangeNamePrefs();  // notes that he has; false: that was noted before

private:
    friend class VTournamentLogic;  // opens and closes it
    static void SetTournamentState(VTournamentState state) { _state = state; }
    static inline PerPlayer<VTournamentState> _state = VTournamentState::CLOSE;
    static inline PerPlayer<Dict<ChangeScoreKey, int>> _changeScores;
};
