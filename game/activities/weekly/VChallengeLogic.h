// Opens and closes the weeks of the weekly challenge, keeps its moves, leads onto its map, and gives what its boxes
// hold.
#pragma once
#include "game/activities/EventNow.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/FlyingReward.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"
#include "game/runtime/VRandom.h"

class VMainWeeklyChallengeDialog;

class VChallengeLogic : public VLogicBase {
public:
    static constexpr const char* MAP_DIALOG = "Main_Weekly_Challenge_Dialog";

    static bool CanChallengeContinue();                    // he has moves, or they will come back
    bool stepRecovered() const { return _stepRecovered; }  // moves have come back since he looked
    void FinishStepRecoveredDisplay();
    void UpdateRedMark();
    // The tickets of the box that has just opened, which fly from it.
    std::optional<FlyingReward> TakeBoxTickets() { return std::exchange(_boxTickets, std::nullopt); }

private:
    using Reason = VChallengeChangePositionReason;
    void registerEvents() override;

    // ---- periods ----
    ON(GameEvents::LoginFinished);
    ON(GameEvents::PopNewFeature, e);
    ON(GameEvents::CheckChallengeActive, e);
    ON(GameEvents::DebugNormalTimeUpdated) { NotifyProperty<ChallengeProps::State>(); }
    ON(UserDataProps::Level) { NotifyProperty<ChallengeProps::Avaiable>(); }
    void Follow(const EventNow& now);
    bool CheckChallengeState(const EventNow& now);
    static Ref<VMainWeeklyChallengeDialog> MapOnScreen();
    static void ShowTurnOnMap();
    void OpenNewChallenge(int id);
    bool IsAvaliable() const;
    Ref<VGameDialogBase> OfferDetail();

    // ---- onto the map ----
    ON(VUIEvents::DialogPush, e);
    ON(GameEvents::EnterChallenge, e);
    ON(GameEvents::ChallengePlayM3);
    ON(GameEvents::ChallengUnloadBundle);
    Routine EnterMap(Reason reason, bool showWaiting, Callback<bool> onEnter);
    static void OnCheckNew();
    static void ShowStart();
    void DebugM3Levels();

    // ---- along the map ----
    ON(GameEvents::ChallengeOpenNode, e) { TryOpenNode(e.node); }
    ON(GameEvents::ChallengeM3Success, e);
    ON(GameEvents::ChallengeReset) { ResetChallenge(); }
    ON(GameEvents::ChallengDebugNextPosition);
    void TryOpenNode(const VChallengeNode& node);
    void TellWhatLiesAhead(const VChallengeNode& node);
    void OpenBox(int id);
    static void PayReachedBoxes();
    void OpenLevel(int id);
    int RandomM3Index(int level);
    bool NextPosition();  // true: he has come to the last node, or behind it
    void ResetChallenge();

    // ---- moves ----
    ON(GameEvents::ChallengeCostStep, e);
    ON(GameEvents::ChallengeBuyStep, e);
    ON(GameEvents::ChallengeSyncStepWithAnim, e);
    ON(GameEvents::ResetWeeklyChAfterWatchinRV);
    void UpdatePerSec();
    void CheckStepRecovery();
    void TryStartStepRecovery();

    // ---- boxes: VChallengeLogicBoxes.cpp ----
    ON(GameEvents::ClaimNoChestReward, e);
    ON(GameEvents::ClaimBigChest, e);
    ON(GameEvents::ClaimChest, e);
    ON(GameEvents::ChallengeChestOpened, e) { TakeBox(e.chestId); }
    ON(GameEvents::ChestDialogClosed, e);
    Routine OpenWhereItStands(int id);  // a box with moves and tickets
    Routine CelebrateAndOpen(int id);   // a box with a chest
    void TakeBox(int id);
    void ShowOpenBox();
    void UnlockEventRoom();
    void ShowEventRoom();

    static constexpr int BUNDLE_UNLOAD_DELAY = 60;
    bool _turnWaits = false;  // a week has turned, and its change waits for the end of a level
    PerPlayer<bool> _stepRecovered = false;
    PerPlayer<bool> _eventRoomOpened = false;  // the first box has unlocked the room, which is not shown yet
    StableTime _bundleUnloadTime;
    PerPlayer<int> claimingChestId = 0, claimingId = 0;  // the boxes that are being opened
    PerPlayer<std::optional<FlyingReward>> _boxTickets;
};
