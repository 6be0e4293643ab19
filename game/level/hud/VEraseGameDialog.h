// The display around the board: moves, goals, boosters, the energy meter and what timed events collect. It pauses the
// level while another dialog lies on it. Its clips and delays take the same real time at every speed of play.
#pragma once
#include "game/level/hud/M3Target.h"
#include "game/match3/game/VEraseStepHelper.h"

class Canvas;
class VM3BoosterBtn;

namespace VMatch3 {
class VEraseMapController;

// Tutorial steps that point at a booster button.
struct BoosterHightlightCfg {
    PROP(std::string, boosterName);
    PROP(int, type) = 0;  // 0: the button itself; 1, 2: its first, its second part
    PROP(List<std::string>, introSteps);
};

class VEraseGameDialog : public VGameDialogBase {
public:
    static constexpr const char* NAME = "Game_Dialog";
    static constexpr float ENERGY_PREPARE_TIME = 0.4f;

    // ---- for the controller ----
    void Init(Ref<VEraseMapController> controller);
    void UpdateNewLevel();
    void ShowPart();  // which of the board's parts is played, and how many there are
    void SetHide(bool hide) { content->SetActive(!hide); }
    void ShowAnimation(Callback<> callback);
    void HideAnimation(Callback<> callback);
    bool HaveFlyTarget() const { return _collectCount > 0; }
    const Ref<VEraseMapController>& controller() const { return _controller; }
    NODE(Rect, mapArea);

    // ---- moves and seconds ----
    Vector3 GetMoveOrTimeLabelPosition() const;
    void PlayAddMoveOrTime() { MoveChanged(); }
    NODE(Text, limitLabelMove, limitLabelTime);

    // ---- goals; a flight is announced with Prepare, and lands with Play ----
    bool IsTargetDisplayFinished(VLvTarget target) const;
    Vector3 GetTargetPosition(VLvTarget target) const;
    Vector2 GetTargetSize(VLvTarget target) const;
    void PrepareTargetCollect(VLvTarget) { ++_collectCount; }
    void PlayTargetCollect(VLvTarget target);
    void IncreaseTargetDisplay(VLvTarget target);
    void SyncTargetDisplay(VLvTarget target);
    void DecreaseTargetNeedDisplay(VLvTarget target, int count);
    const List<M3Target>& currentTargets() const { return _currentTargets; }  // in the order of the goal

    // ---- boosters ----
    std::string boosterId;  // that is being aimed
    Ref<VM3BoosterBtn> GetBoosterBtnById(const std::string& id) const;
    void FinishBooster(const std::string& id, bool success);
    void SetBoosterMask();  // over all but the board
    void SetMaskDisable();
    void SetExpandMask();  // over the board too
    void HighLightBooster(const std::string& id, bool enable);
    void StopAnimationOfNotHightBooster(const std::string& id);
    void CleanBoostersHint();
    void SetBoosterGuidPage(Row<VTableBooster::Entry> entry, bool enable);

    // ---- the energy meter ----
    void CheckUnlockEnergy(bool init);
    void UpdateEnergy();
    void EnergyPrepare();  // its plane leaves
    void EnergyEnd();
    NODE(SceneObject, energyRoot);

    // ---- timed events ----
    Vector3 FestivalCurrencyPosition() const { return festivalImg->object->WorldPosition(); }
    bool FestivalFlyCompleted() const { return _festivalFlyCompleted; }
    Vector3 GetFestivalCurrencyPosition() const { return festivalTargetTran->WorldPosition(); }
    Vector2 GetFestivalCurrencySize() const { return festivalImg->Rectangle().WorldArea().Size(); }
    void PlayCurrencyCollect() { PlayCollectAnim(festivalImg->object, 1); }
    Vector3 GuestsPosition() const { return guestsTarget->WorldPosition(); }
    void CheckRvAvailability();

    void OnLoseTop() override;
    void OnBecomeTop(bool fromPush) override;
    void OnBackKey() override;

private:
    void Wake() override;
    void Start() override;
    CLICK(OnSetting);
    CLICK(OnMask);
    CLICK(OnWatchRv);

    ON(GameEvents::AddMoveOrTime) { from = MovesOrSeconds(); }
    ON(GameEvents::GameMatchWaitForInput) { CheckLeftStep(); }
    ON(GameEvents::SetEraseTimeScale);
    ON(GameEvents::BreakSetEraseTimeScale) { _breakSetEraseTimeScale = true; }
    ON(GameEvents::EraseGameFinish) { _isGameEnded = true; }
    ON(GameEvents::EraseChallengeFinish) { _isGameEnded = true; }
    ON(VUIEvents::SetGameEndCoverBg, e);
    ON(GameEvents::EraseIncreaseTargetDisplay, e) { IncreaseTargetDisplay(e.target); }
    ON(GameEvents::EraseSyncTargetNeedDisplay, e) { SyncTargetDisplay(e.target); }
    ON(GameEvents::GoldMultiply, e);
    ON(GameEvents::EraseFestivalCurrency);
    ON(GameEvents::EraseHideFestivalCurrency);
    ON(VUIEvents::DialogPushFinish, e);
    ON(GameEvents::EraseLevelOperated) { DismissRv(); }
    ON(GameEvents::VGA_ShowRvFail) { DismissRv(); }
    ON(GameEvents::VGA_GameStartRvAddStep) { DismissRv(); }

    const VEraseMapExtraData& settings() const;
    bool IsEnergyOpen() const;
    bool HasMainLayout() const;  // the one with room for the energy meter
    int GetHardLevel() const;    // 0 normal, 1 hard, 2 super hard
    static void PlayClip(const Ref<SceneObject>& on, const std::string& clip, Callback<> then = {});
    static void PlayCollectAnim(const Ref<SceneObject>& icon, float baseScale);

    void InitLimit();
    void InitBadges();
    void InitTitle();
    int MovesOrSeconds() const;
    Ref<Text> LimitLabel() const;
    void MoveChanged();
    Routine CountUp(int start);
    void SetMoveText(int value);
    void CheckLeftStep();
    void PlayStepReminder();

    void InitTarget();
    int GetTargetIndex(VLvTarget target) const;  // -1: it is not shown
    const M3Target& SlotOf(VLvTarget target) const;
    void ShowCoins(int collected);
    void ShowReached(VLvTarget target);

    void InitBooster();
    void BindTutorials(const Ref<VM3BoosterBtn>& button, const std::string& id);

    bool HasDoublePlane() const { return settings().hasExtraEnergyPlane; }
    void InitEvents();
    void ShowGuests();
    void DismissRv();

    NODE(SceneObject, content);
    NODE(Image, gameEndCoverBg);
    NODE(SceneObject, normalLevelGo, hardLevelGo, superHardLevelGo, challengeLevelGo);
    NODE(Text, normalLevelTitle, hardLevelTitle, superHardLevelTitle, normalLevelTitleEx, challengeTitle);
    NODE(SceneObject, beforeNumber, afterNumber);  // the words around the level's number
    NODE(Text, partSign);

    NODE(SceneObject, moveFlag, timeFlag, unLimitFlag, unLimitFlagNoEnergy, fxMove);
    NODE(Animation, limitNode, limitNodeNoEnergy);
    NODE(Text, limitLabelMoveNoEnergy, limitLabelMoveHard);

    NODE(SceneObject, targetMainNode, targetMainNodeEx, targetMainNormalNode, targetMainNormalNodeEx);
    NODES(SceneObject, targetsMainNormal);
    NODES(SceneObject, targetsMainNormalEx);
    NODE(SceneObject, coinTarget, coinIcon);
    NODE(Text, coinText);
    NODES(SceneObject, goldMuls);

    NODE(SceneObject, boosterGrid, boosterTemplate, mask, guidPage);
    NODE(Rect, maskArea);
    GROUPS(BoosterHightlightCfg, introHighlights);

    NODE(SceneObject, energyIncludedNode, energyExcludedNode, energyLocked, eneryAni, energyPrepareEffect);
    NODE(SceneObject, energyAnim, singlePlane, doublePlane);
    NODE(Image, energy);
    OPTIONAL_NODE(Text, energyValue);

    NODE(SceneObject, festivalNode, festivalCurrencyCollected, festivalTargetTran);
    NODE(Image, festivalImg);
    NODE(Text, festivalText);
    NODE(SceneObject, guests, guestsTarget);
    NODE(SceneObject, watchRv);
    NODE(Text, rvAddSteps, rvRemainingCount);

    Ref<VEraseMapController> _controller;  // may go while the closing clip still plays
    Shared<VEraseRuntimeData> _runtime;
    bool _isEditor = false, _hasFte = false, _isGameEnded = false;
    bool _breakSetEraseTimeScale = false;  // the next dialog on top keeps the level's speed
    int openSettingTimes = 0;

    int _leftMove = 0;
    int from = -1;  // where the next count-up begins; -1: none is due
    RoutineHandle _moveChangeRoutine;
    bool _limitPlaing = false;

    List<M3Target> _currentTargets;
    Set<VLvTarget> targetSoundPlayed;
    int _collectCount = 0, _coinLevelDisplayNum = 0;

    List<Ref<VM3BoosterBtn>> boosterBtnList;
    RoutineHandle _hideGuidPage;

    int _festivalCurrencyCount = 0;
    bool _festivalFlyCompleted = false;
    VEraseStepHelper::Components _guests;
    enum class RvStatus { NeverShown, Shown, Dismissed } rvStatus = RvStatus::NeverShown;
};
}  // namespace VMatch3
