// The level tournament: opens and closes it as the calendar says, lets won levels score, and offers its dialogs.
#pragma once
#include "game/activities/IEventHandle.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"
#include "game/tournament/UIRankData.h"

namespace VJson {
struct RankData;
}

class VTournamentLogic : public VLogicBase, public IEventHandle {
public:
    // On which day its ranking last opened by itself: 20240309. Misspelt, as phones keep it.
    static constexpr const char* KEY_SHOW_COOMON_TOURNAMENT_RANK = "show_coomon_tournament_rank";

    // ---- for the framework of timed events ----
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;

    void UpdateTournamentData();

    // ---- VTournamentLogicRanks.cpp: the server's list ----
    // The second bool: the server has forgotten the tournament that is to be settled.
    using RankAnswer = Callback<bool, Shared<UIRankData>, bool>;
    void SendTournamentRank(Callback<bool> callback, bool isChangeRequest);  // true: with its success he has joined
    void RequestTournamentRank(RankAnswer callback, const std::string& rankSubId = {});  // empty: the running one

private:
    void registerEvents() override;

    // ---- the state ----
    ON(GameEvents::ActivityStart, e);
    ON(GameEvents::ActivityEnd, e);
    ON(GameEvents::ActivityStateUpdated, e);
    ON(GameEvents::ActivityBundleLoaded, e);
    ON(GameEvents::DebugUpdateTournamentState) { UpdateTournamentData(); }
    ON(GameEvents::CloseTournamentRankDialog, e);
    ON(GameEvents::LoginFinished);
    ON(GameEvents::ResourceManagerExPreloadReady);
    ON(GameEvents::ResourceManagerExInitForceDiffed) { TryManuallyLoadEventBundle(); }
    ON(GameEvents::ResourceManagerExInitResourceReady) { TryManuallyLoadEventBundle(); }
    ON(GameEvents::TournamentUpdateState) {
        TryManuallyLoadEventBundle();
        UpdateEndShow();
    }
    ON(GameEvents::TournamentGetDivisionTourId, e);
    void UpdateOnTag(const std::string& tag);
    void Open(bool isBeginner);
    void OpenRecord(int uniqueId, bool isBeginner);
    void Close();
    bool CheckRankExpireClear(int days = 13);  // drops a settlement that is older; answers whether it did
    void TryManuallyLoadEventBundle();

    // ---- scores ----
    ON(GameEvents::AddTournamentScore, e);
    ON(GameEvents::GameToHome);
    void ListNewestScore();  // sends his score, which puts him on the list
    ON(PopDialogEvents::PopEnterOrExitCondition, e);

    // ---- dialogs that open by themselves ----
    Ref<VGameDialogBase> ShowTournamentDetail();
    Ref<VGameDialogBase> ShowRankAfterProgress();
    Ref<VGameDialogBase> ShowRankAfterJoining();
    Ref<VGameDialogBase> ShowRank();

    // ---- VTournamentLogicSettlement.cpp: what a closed one gives ----
    using Answer = Shared<Owed<>>;
    ON(GameEvents::TournamentComplete, e);
    ON(GameEvents::RaceTournamentAutoCollectReward, e);
    ON(GameEvents::TournamentSettlementTourNotExist, e);
    ON(GameEvents::TournamentSettlementCompleted) { UpdateEndShow(); }
    Ref<VGameDialogBase> ShowSettlement();
    void Settle(const Callback<>& next);
    void SettleWithoutDialog(const UIRankData& list, const Callback<>& next);
    // isLast: the next one runs already, and no list is open.
    Routine SettleCommon(int rank, int score, bool isLast, Vector3 rewardPos, Answer closed, Answer stateChanged);
    void PayWithoutAPlace();
    Routine SettleRace(int rank, bool isShared, bool isFlownAtOnce, Answer closed, Answer stateChanged);
    Routine OfferToShare(int rank);
    Routine ShowDivisionChange(int oldDivision, List<Row<VTableTournament::Entry>> divisions);

    // The final list can be seen for some hours, or until the next tournament is announced.
    void UpdateEndShow();
    void EndClearShow();
    RoutineHandle _endShow;

    // ---- the server's list ----
    ON(GameEvents::RequestTournamentRank, e);
    ON(GameEvents::UpdateTournamentRank) { SendTournamentRank({}, true); }
    void ShowServerRank(const VJson::RankData& reply, bool isRunning, const RankAnswer& answer);
    Shared<UIRankData> MakeBeginnerRank();
    void ReportBegin(const UIRankData& list);
    void FixRank(UIRankData& list);  // VTournamentLogicRobots.cpp

    PerPlayer<Shared<UIRankData>> _lastRequestRankData;  // what the last request brought; none while one is under way
    PerPlayer<bool> _isAddScoreRequestRank = false;      // the server knows the player's newest score
};
