#pragma once
#include "game/activities/VPeriodState.h"
#include "game/activities/extralevel/VExtraLevelPositionReason.h"
#include "game/activities/weekly/VChallengeNode.h"
#include "game/events/VGameEvent.h"
#include "game/match3/game/PlayTypes.h"

class VGameConstantWinBaseDialog;

namespace BeatLevelProp {
EVENT(State) {
    VPeriodState state{};
    CREATE(state);
};
}  // namespace BeatLevelProp

namespace ChallengeProps {
EVENT(Avaiable) {
    bool avaible{};
    CREATE(avaible);
};
EVENT(NewEventRoomSequence) {
    bool value{};
    CREATE(value);
};
EVENT(RoomUnlocked) {
    bool unlocked{};
    CREATE(unlocked);
};
EVENT(State) {
    VPeriodState state{};
    int remainTime{};  // seconds, until it ends or until it begins
    bool canContinue{};
    CREATE(state, remainTime, canContinue);
};
EVENT(StepLeft) {
    int step{};
    bool isInRecovery{};
    int recoveryTime{};  // when the next step comes, on the server's clock; 0 while none is missing
    CREATE(step, isInRecovery, recoveryTime);
};
}  // namespace ChallengeProps

namespace ConstantWinPalaceProp {
// Neither sent nor heard yet.
EVENT(ConstantWinCount) {
    int WinCount{};
    CREATE(WinCount);
};
}  // namespace ConstantWinPalaceProp

namespace ConstantWinProp {
EVENT(ConstantWinCount) {
    int winCount{};
    CREATE(winCount);
};
EVENT(State) {
    VPeriodState state{};
    int remainTime{};  // seconds, until it ends or until it begins
    CREATE(state, remainTime);
};
}  // namespace ConstantWinProp

namespace ConstantWinEvents {
EVENT(ShowDetailDialog){};
}  // namespace ConstantWinEvents

namespace ExtraLevelEvents {
EVENT(CheckStartExtraLevel){};
EVENT(EnterExtraLevel) {
    Callback<bool> onEnter;
    VExtraLevelPositionReason reason{};
    CREATE(reason, onEnter);
    UNHEARD(onEnter(false));
};
EVENT(ExtraLevelBackToMainRoom) {
    Callback<bool> finishCallBack;
    CREATE(finishCallBack);
    UNHEARD(finishCallBack(false));
};
// Covers the extra levels' dialog while its buttons must not be pressed.
EVENT(MainExtraLevelDialogFromInterrupting) {
    bool protecting{};
    CREATE(protecting);
};
}  // namespace ExtraLevelEvents

namespace GameEvents {
// A level was won while the event runs.
EVENT(BeatLevel) {
    int uniqueId{}, playCount{};
    CREATE(uniqueId, playCount);
};
// Nobody sends this: the testers' panel has no button yet that goes one node further.
EVENT(ChallengDebugNextPosition){};
EVENT(ChallengUnloadBundle){};  // its pictures are not needed for now
EVENT(ChallengeBuyStep) {
    int costGem{};
    Callback<bool> callback;
    Vector3 wordPos;
    CREATE(costGem, callback, wordPos);
    UNHEARD(callback(false));
};
EVENT(ChallengeChestOpened) {
    int chestId{};
    CREATE(chestId);
};
EVENT(ChallengeCostStep) {
    int step{};
    CREATE(step);
};
EVENT(ChallengeDebug){};  // neither sent nor heard yet
EVENT(ChallengeM3Success) {
    int stageId{};
    CREATE(stageId);
};
// The player pressed a place on the map.
EVENT(ChallengeOpenNode) {
    VChallengeNode node;
    CREATE(node);
};
EVENT(ChallengePlayM3){};  // Nobody sends this: it is for a way into the present level that does not lead over the map.
EVENT(ChallengePositionChanged) {
    VChallengeChangePositionReason reason{};
    CREATE(reason);
};
EVENT(ChallengeReset){};
EVENT(ChallengeShowM3Button) {
    int stage{};
    CREATE(stage);
};
// Steps fly to their counter.
EVENT(ChallengeSyncStepWithAnim) {
    Vector3 startPos;
    CREATE(startPos);
};
EVENT(CheckChallengeActive) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(CheckConstantWinActive) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(ClaimBigChest) {
    int weeklyChestId{};
    CREATE(weeklyChestId);
};
EVENT(ClaimNoChestReward) {
    int nodeId{};
    CREATE(nodeId);
};
EVENT(ClickFlowerItem) {
    int index{};
    Vector3 pos;
    CREATE(index, pos);
};
EVENT(CloseWeeklyChallenge){};
EVENT(EnterChallenge) {
    bool showWaiting{};
    VChallengeChangePositionReason reason = VChallengeChangePositionReason::INIT;
    Callback<bool> onEnter;
    CREATE(reason, showWaiting, onEnter);
    UNHEARD(onEnter(false));
};
EVENT(ExtraLevelUpdated){};  // the extra levels' record changed
// Where the recommended moves are counted beside the board: the listener fills it in.
EVENT(GetChallengeRecomendUI) { Ref<SceneObject> component; };
EVENT(HideConstantWinTip) {
    int index{};
    CREATE(index);
};
EVENT(PlayConstantWinTip) {
    int index{};
    CREATE(index);
};
EVENT(ShowInGameConstantWin) {
    VMatch3::VGameMode GameMode{};
    // Gets the dialog that hands the boosters out; none: they are not shown.
    ::Callback<Ref<VGameConstantWinBaseDialog>> Callback;
    CREATE(GameMode, Callback);
    UNHEARD(Callback(nullptr));
};
// Opens the event for players who come back.
EVENT(TryOpenRegressEvent) {
    int beatLevelId{};
    Callback<bool> callback;
    CREATE(beatLevelId, callback);
    UNHEARD(callback(false));
};
// Neither sent nor heard yet.
EVENT(WeeklyChChestUnlocked) {
    int id{};
    CREATE(id);
};
}  // namespace GameEvents
