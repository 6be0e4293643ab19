// Runs the tutorials: loads their templates, turns what happens in the game into triggers, and lets one step at a time
// answer them. A template stands in content/Intro; its children are its steps (VIntroBase).
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/story/VIntroGroup.h"
#include "game/tables/defs/VTableLevelIntro.h"

class VIntroBase;

class VIntroLogic : public VLogicBase {
public:
    static inline bool DebugOpen = true;  // only builds for testers can do without tutorials
    static bool IsSwitchedOn();

    bool IsIntroRunning() const { return bool(_runningStep); }
    bool IsLevelIntroRunning() const;  // one of a main level
    bool IsMaskActive() const;
    int GetRunningGroup() const;  // -1: none
    std::string GetRunningStepName() const;
    bool IsStepFinished(const std::string& stepName) const { return _status.Has(Lower(stepName)); }
    Ref<SceneObject> GetIntroSceneObjByGroup(VIntroGroup group) const { return _introObjs.Get(group); }
    bool CouldTrigger(const GameEvents::IntroTrigger& trigger);
    void ForceLoadAllIntros();  // for testers

private:
    using Step = Ref<VIntroBase>;
    struct GroupData {
        VIntroGroup group = VIntroGroup::None;  // None: a free slot
        bool ignoreFinish = false;              // takes triggers even when it is finished
        bool enable = true;
        List<Step> steps{};
    };

    void registerEvents() override;
    void ListenForLoading();
    void ListenForControl();
    void ListenForTriggers();
    void ListenForLevels();
    template <class E, class MakeTrigger> void TriggerOn(MakeTrigger make);

    // ---- loading ----
    void _LoadIntros();
    bool _LoadOneIntro(VIntroGroup group, bool ignoreFinish = false, bool enable = true);  // nobody sets the flags yet
    Ptr<GroupData> Load(VIntroGroup group, const std::string& templateName);
    void Unload(VIntroGroup group);
    Ptr<GroupData> FindLoaded(VIntroGroup group);
    Ptr<int> CountOf(VIntroGroup group);
    static VIntroGroup FindNormalGroup(const List<Step>& steps);
    void ClearGroups();
    void OnUserDataLoaded();
    void ResetFestivalInitFte(const GameEvents::ResetFestivalInitFte& event);

    // ---- running ----
    void _Trigger(const GameEvents::IntroTrigger& trigger);
    bool TakesTriggers(const GroupData& data) const;
    Step FindStepFor(const GameEvents::IntroTrigger& trigger) const;
    void Run(const Step& step);
    void RunWaitingSteps(const std::string& dialogName);
    void OnScreenFadeState(bool hasScreenFade);
    void GoOnAfterStory();
    void OnPalaceTrigger(const PalaceEvents::PalaceEventTriggerIntro& event);
    void _OnStepFinish(VIntroGroup group, const std::string& stepName);
    void EndGroup(VIntroGroup group);
    void FinishGroup(VIntroGroup group, bool needSave);
    void ForceFinishAll();
    void _IntroEnable(VIntroGroup group, bool enable);
    void ForgetFinishedSteps(const GroupData& data);

    // ---- the tutorials of levels ----
    void _LoadCurrentLevelIntro();
    void _LoadCurrentExtraLevelIntro();
    void _LoadCurrentPalaceLevelIntros(int chapterId);
    void ReloadSlot(VIntroGroup slot, Row<VTableLevelIntro::Entry> intro);
    static int ShownPalaceChapter();
    std::string HasInGameBoosterFte(int levelId);  // the booster that the loaded lesson shows; empty: none
    void ResetLevelFte(const GameEvents::ResetLevelFte& event);
    bool IsCoordValid(VMatch3::VCoordinate cell) const;
    void OnGameToHome();

    int MAX_NORMAL_COUNT = 64, MAX_TRIGGER_COUNT = 64;  // groups loaded at a time; testers raise it
    int normalGroupCount = 0, triggerGroupCount = 0;
    List<GroupData> _intros;  // asked in this order; a new one takes the slot that was freed last
    List<int> _freeSlots;
    Dict<VIntroGroup, Ref<SceneObject>> _introObjs;
    Set<std::string> _status;  // steps finished since the player was loaded, in lower case
    List<Step> _waitingDialogAppear;
    Step _runningStep;
    bool _waitingForLoadingMainDialog = true;  // the running step shows when a fade ends, as after the first
    int _currentABTestGroup = 0;               // of the last load
    bool _waitForLazyLoad = false;             // until the player is back home
};
