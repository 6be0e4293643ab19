// One step of a tutorial: when it may run, what it shows, and what ends it. All tutorials are settings of this class.
// A number that is 0, an empty text and a flag that is not set ask for nothing.
#pragma once
#include "engine/ui/Rect.h"
#include "game/match3/model/VCoordinate.h"
#include "game/runtime/VComponentBase.h"
#include "game/story/StoryTypes.h"
#include "game/story/VIntroGroup.h"
#include "game/story/tutorials/IntroLooks.h"

class VIntroDialog;
class VIntroMask;

NAMED_ENUM(VIntroChallengState, ANY, OPEN, CLOSE)
NAMED_ENUM(VParamEqualType, Less, Greater, LEqual, GEqual, NotEqual, Equal)
using CellAreas = std::optional<List<Box>>;  // [[column, row, width, height], ...]; rows count upwards

template <> const engine::Codec& engine::codec<VIntroChallengState>();
template <> const engine::Codec& engine::codec<VParamEqualType>();
template <> const engine::Codec& engine::codec<VIntroSpecialEvent>();
template <> const engine::Codec& engine::codec<VIntroTrigger>();
template <> const engine::Codec& engine::codec<CellAreas>();

class VIntroBase : public VComponentBase {
public:
    using GuideTheme = VGuideTheme;
    using HandAnim = VHandAnim;
    using GuideSide = VGuideSide;
    using SpecialEvent = VIntroSpecialEvent;
    using ChallengState = VIntroChallengState;
    using ParamEqualType = VParamEqualType;

    // ---- what the VIntroLogic does with it ----
    void JoinGroup(VIntroGroup group, std::string templateName, bool isFirst);
    virtual bool ShouldExec(const GameEvents::IntroTrigger& evt);
    virtual void Prepare();
    virtual void Execute();
    virtual void Finish(bool isForceFinish);  // may destroy it; a forced end starts no other step
    void Pause();
    void Resume();
    bool IsFinished() const { return _finished && !canRepeat; }
    bool HasEnded() const { return _executed && _finished; }
    bool IsWithoutButton() const;  // what it would point at is not on the screen
    bool IsMaskActive() const { return _mask && _mask->ActiveItself(); }
    virtual std::string Param() const { return param; }

    Vector2 GetCellCoordinate() const;  // where the hand stands on the board
    static Vector2 PickCoordinate(const List<VMatch3::VCoordinate>& cells, VMatch3::VDirection leftOrRight,
                                  VMatch3::VDirection upOrDown);
    static bool CheckIntParamEqual(int source, int target, ParamEqualType paramEqual);
    static bool CheckIntParamEqual(const std::string& source, const std::string& target, ParamEqualType paramEqual);

    VIntroGroup Group = VIntroGroup::None;
    bool isFirstStep = false;
    bool isLevelIntro = false, isExtraLevelIntro = false, isPalaceLevelIntro = false;

    // ---- its place in the group ----
    PROP(std::string, stepName);    // highlights and targets name it, in capitals or not; by default its node's name
    PROP(bool, canRepeat) = false;  // never counts as finished
    PROP(bool, finalStep) = false;  // ends the group
    PROP(bool, saveStep) = false;   // after it the group does not come again
    PROP(bool, closeAllDialogWhenIsFirst) = true;

    // ---- the mask ----
    PROP(Color, maskColor) = { 0, 0, 0, 0.5f };
    PROP(bool, blockTouch) = true;                  // outside of its target
    PROP(bool, touchableEqualToHighlight) = false;  // the holes are the target
    PROP(bool, needIntroButton) = false;            // without a target it is stuck
    PROP(bool, _findHighlightIncludeInActive) = false;
    PROP(CellAreas, coords);  // holes in the board; with a list, moves are allowed only there
    PROP(CellAreas, inclickableCoords);

    // ---- the bubble ----
    PROP(GuideTheme, theme) = GuideTheme::WHITE_AVATAR;
    PROP(std::string, avatarLoadPath);
    PROP(std::string, msgTID);
    PROP(bool, replaceBattleTitleToMsg) = false;
    PROP(bool, replaceBattleNameToMsg) = false;
    PROP(Vector2, guidePosition);  // in parts of the screen, from its middle
    PROP(Vector2, guidePivot) = { 0.5f, 0.5f };
    PROP(GuideSide, guideSide) = GuideSide::LEFT;
    PROP(bool, showArrow) = false;
    PROP(float, arrowOffsetX) = 0;

    // ---- the hand ----
    PROP(bool, showHand) = true;
    PROP(HandAnim, handAnim) = HandAnim::Point;
    PROP(Vector2, handPosition);  // from the middle of the hole
    PROP(float, handRotation) = 0;
    PROP(bool, isCellCoordinate) = false;            // it stands on a cell of the board instead
    PROP(Vector2, handCellCoordinate) = { -1, -1 };  // both negative: where its move through `coords` begins

    // ---- what it does to others ----
    PROP(bool, nextPanelSetIntro) = false;
    PROP(bool, autoChooseFurniture) = false;
    PROP(int, hintedRoom) = 0;  // the list of rooms then opens on it; a tap on any other would only scroll there
    PROP(SpecialEvent, eventWhenTrigger) = SpecialEvent::NONE;
    PROP(bool, allowDrag) = true;
    PROP(bool, allowTap) = true;
    PROP(bool, allowDoubleTap) = true;
    PROP(bool, allowSlide) = true;
    PROP(bool, blockEraseAfterMatch) = false;
    PROP(bool, matchedAnimDoneToClearHL) = false;

    // ---- its trigger; all that are set must hold, so a step mostly sets one ----
    PROP(std::string, param);  // the dialog, step, group, page or number that the trigger must be about
    PROP(bool, dialogPush) = false;
    PROP(bool, dialogPushBegin) = false;
    PROP(bool, dialogClosed) = false;
    PROP(bool, stepFinish) = false;
    PROP(bool, roomDialogLoaded) = false;
    PROP(bool, mainDecorationSelectOpened) = false;
    PROP(bool, mainDecorationBuyOpened) = false;
    PROP(bool, mainDecorationBuyWillOpen) = false;
    PROP(bool, bridgeTriggered) = false;
    PROP(bool, gamePageEntered) = false;
    PROP(bool, photoButtonShown) = false;
    PROP(bool, boosterItemExpanded) = false;
    PROP(bool, homeAnimDone) = false;
    PROP(bool, furnitureUpdated) = false;
    PROP(bool, groupFinished) = false;
    PROP(bool, furnitureOwnedCountAchieved) = false;
    PROP(bool, propAnimDone) = false;
    PROP(bool, newRoomUnlockUIClosed) = false;
    PROP(bool, festivalGuide) = false;
    PROP(bool, decorationModeEntered) = false;
    PROP(bool, luckyDrawJackpotRefreshed) = false;
    PROP(bool, palaceNodeUnlocked) = false;
    PROP(bool, palaceSubNodeUnlocked) = false;
    PROP(bool, palaceEnterMain) = false;
    PROP(bool, palaceExtraKeyOpen) = false;
    PROP(int, palaceChapterId) = 0;
    PROP(VIntroTrigger, StartTrigger) = VIntroTrigger::None;

    // ---- conditions: how far the player is ----
    PROP(List<int>, abTestGroups);
    PROP(std::string, topDialogName);
    PROP(std::string, conditionStepFinish);
    PROP(List<std::string>, ftePassedOr);  // by their templates
    PROP(List<std::string>, fteNotPassed);
    PROP(std::string, passedStory);
    PROP(int, passedStoryOption) = 0;
    PROP(std::string, notPassedStory);
    PROP(int, progressLevel) = 0;  // exactly
    PROP(int, reachedLevel) = 0;   // at least
    PROP(std::string, execWhenButtonVisible);

    // ---- conditions: the home ----
    PROP(int, furnitureOwnedCountValue) = 0;
    PROP(int, inRoom) = 0;
    PROP(int, notInRoom) = 0;
    PROP(int, roomUnlocked) = 0;
    PROP(int, furnGroupNotDecorated) = 0;
    PROP(int, furnGroupUnlockedAndDecorated) = 0;

    // ---- conditions: the level ----
    PROP(bool, inChallengeM3) = false;  // not set: never in one
    PROP(std::string, boosterOwned);
    PROP(bool, checkClickedM3Speed) = false;
    PROP(bool, inNormalMasterEliteM3) = false;
    PROP(bool, breakInCoinLevel) = false;
    PROP(bool, exclusiveWithLevelIntro) = false;

    // ---- conditions: timed events ----
    PROP(ChallengState, challengeState) = ChallengState::ANY;
    PROP(bool, battlePassEnabled) = false;
    PROP(bool, battlePassBuyHelpNotOpened) = false;
    PROP(bool, battlePassStartOpened) = false;
    PROP(bool, battlePassLevelIsLessEqualThan) = false;
    PROP(int, battlePassLevelPara) = 0;
    PROP(bool, petRoomResAllDownloaded) = false;  // and no notice of the pet room is due
    PROP(bool, juiceStationClaimable) = false;
    PROP(int, openEventId) = 0;
    PROP(std::string, openEventTag);

    // ---- conditions: the palace ----
    PROP(bool, palaceOpen) = false;
    PROP(bool, palaceFurnitureGroupLocked) = false;
    PROP(bool, palacePassAnyLevel) = false;
    PROP(bool, palaceHasAnySubLevel) = false;
    PROP(bool, palaceFirstWinOpen) = false;
    PROP(bool, palaceLuckyDrawOpen) = false;
    PROP(bool, palaceLuckyDrawNeverSpin) = false;
    PROP(bool, palaceLuckyDrawShowStartDialog) = false;
    PROP(bool, palaceCollectionNeverGet) = false;
    PROP(int, palaceTotalMainPassLvNum) = 0;
    PROP(ParamEqualType, palaceTotalEqualType) = ParamEqualType::Equal;
    PROP(int, luckyDrawJackpotGetId) = 0;

    // ---- what ends it, besides a tap on its target ----
    PROP(bool, tapToContinue) = false;
    PROP(bool, finishImmediately) = false;
    PROP(std::string, nextFteName);  // ends it at once, and asks for that tutorial
    PROP(bool, dialogPushed) = false;
    PROP(std::string, dialogPushedPara);  // empty: any dialog
    PROP(bool, dialogPushBegan) = false;
    PROP(std::string, dialogPushBeganPara);
    PROP(bool, furnitureSelectPushedEnd) = false;
    PROP(bool, photoButtonHasShown) = false;
    PROP(bool, mainDecorationAnimDone) = false;
    PROP(bool, mainDecorationBuyAnimDone) = false;
    PROP(bool, mainDecorationBuyAnimBegin) = false;
    PROP(bool, priceBecameFree) = false;
    PROP(bool, homeAnimHasCompleted) = false;
    PROP(bool, inGameBoosterAnimCompleted) = false;
    PROP(bool, propFlyAnimDone) = false;
    PROP(bool, matchedAnimDone) = false;
    PROP(bool, blockAnimFinish) = false;
    PROP(bool, swapFinish) = false;
    PROP(bool, enterWaitForInputState) = false;
    PROP(bool, enterWaitForInputStateAfterOneMatch) = false;
    PROP(bool, inGameBoosterItemUseDone) = false;
    PROP(bool, roomListAnimDone) = false;
    PROP(bool, battlePassDlgClosed) = false;
    PROP(bool, battlePassRewardAnimPlayed) = false;
    PROP(bool, prelevelBoosterAnimPlayed) = false;

protected:
    // ---- hooks for special steps; there are none yet ----
    virtual std::string MsgTID() const { return msgTID; }
    virtual void OnClickTarget() { Finish(false); }
    virtual void OnClickMask();
    virtual void ResetExecuted() {}
    virtual Ref<Rect> OnSetMask(Ref<Rect> area) { return area; }
    virtual void DoPreView() {}
    virtual void IntroDebugLog(const std::string& /*text*/) const {}  // why it does not start

private:
    using Trigger = GameEvents::IntroTrigger;

    void Wake() override;
    void ListenForTargets();
    void ListenForTheBoard();
    template <class E> void WhileShowing(Function<void(E&)> action);
    template <class E> void FinishOn(const bool& flag);
    bool IsShowing() const { return _executed && !_finished; }

    // ---- may it start? ----
    bool FitsItsSlot() const;
    bool FitsTopDialog() const;
    bool FitsProgress() const;
    bool FitsDialogTrigger(const Trigger& evt) const;
    bool FitsTrigger(const Trigger& evt) const;
    bool FitsParam(const Trigger& evt) const;
    bool FitsPalaceTrigger(const Trigger& evt) const;
    bool FitsHome() const;
    bool FitsLevel() const;
    bool FitsTimedEvents() const;
    bool FitsPalace() const;
    bool IsTypePassed() const;
    bool Refuse(const std::string& trace) const;

    // ---- showing ----
    Ref<SceneObject> UpdateMask();
    void ShowGuide();
    void UpdateHand();
    Ref<VIntroMask> IntroMask() const;
    Ref<VIntroDialog> Guide() const;
    Ref<Rect> _FindHighlight() const;
    Ref<Rect> _FindButton() const;
    bool _ElementOfThisStep(const List<std::string>& names) const;

    // ---- a player is let out of a step that cannot end: when he taps the mask again and again, and when he waits ----
    bool CheckException();  // false: it was stuck, and is over with its group
    bool IsStuck() const;
    static bool IsCovered(const Ref<Rect>& target);
    static bool CheckRectInterSect(const Ref<Rect>& btn, const Ref<Rect>& highlighted);
    void LetPlayerGo();
    Routine WatchOver();
    bool CanBeDone() const;

    std::string _templateName;
    Ref<SceneObject> _mask;
    Ref<Rect> _savedMaskArea, _savedTouchableArea;  // announced before it ran
    bool _executed = false, _finished = false;
    bool _matchedOnce = false;
    int clickCount = 0;
    RoutineHandle _watch;
};
