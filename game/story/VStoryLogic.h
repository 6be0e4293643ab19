// Decides when a story plays, shows its steps one page each, and sees to what follows its end.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"
#include "game/story/StoryRows.h"

class VStoryDialogBase;

class VStoryLogic : public VLogicBase {
public:
    static bool IsRunning();
    static bool IsRunningOrDue();  // whoever opens a dialog unasked at home waits while this is true

    bool HasStoryRunning() const { return bool(_currentStory); }
    bool TriggerStoryLater() const { return _due.Has(Due::Story); }
    bool NewRoomTriggerLater() const { return _due.Has(Due::NewRoom); }
    bool TriggerDialogItemLater() const { return _due.Has(Due::RewardDialog); }
    int CurrentStepId() const { return _currentStoryStep ? _currentStoryStep->Id : 0; }
    std::string CurrentStoryId() const;  // a line for testers

    // ---- starting a story; true when it plays now ----
    bool TryToTriggerStory(StoryRow story);
    bool TryToTriggerStory(VStoryTriggerType type, const std::string& para);

    static void DoSkipStory(StoryRow story);                         // passed without having played
    static void TakeOption(const std::string& storyId, int option);  // of a hub: it is not offered again

    // ---- nobody calls these yet ----
    bool HasLaterTriggeredFunitureStory() const { return bool(_lastPieceOfItsRoom); }
    void SetDebug(bool on) { _isDebug = on; }
    StoryRow PickOneByOrder(const List<StoryRow>& stories);  // the earliest that may play
    void JumpToLastStep();
    static void FlyReward(int itemId, float delay, int index);

private:
    using Stories = List<StoryRow>;
    using Furniture = Row<VTableFurniture::Entry>;
    struct UIBundleDes {
        std::string BundleName;
        bool IsFullPath = false;
    };

    void registerEvents() override;
    void ListenForTheHome();
    void ListenForTimedEvents();
    void ListenForThePalace();
    void ListenForQuestions();
    void ListenForOrders();
    void ListenForTheRunningStory();
    static void StoryDebug(const std::string& text) { Log::Info(text); }
    std::string RunningId() const { return _currentStory ? _currentStory->Id : ""; }

    // ---- from a candidate to a story that runs ----
    bool TryToTriggerStory(VStoryTriggerType type, int para) { return TryToTriggerStory(type, std::to_string(para)); }
    bool TriggerStory(StoryRow story, const char* trace);
    bool TriggerStory();
    void TakeTheScreen();
    bool StoryPrecondtionMatched(StoryRow story) const;
    bool MayPlay(StoryRow story) const;

    // ---- the occasions ----
    void TriggerEnterHomeStroies();
    void TellOfEvents();
    Ref<VGameDialogBase> BringThePet();
    void TriggerDueStory();
    void ResumeInterruptedStory();
    void PutOff();
    void PutOffWithoutPage();
    void OnDialogPushed(const std::string& dialogName);
    void OnDialogClosed(const std::string& dialogName);
    void OnMainDialogBecameTop();
    void OnAllDecorationPlayed(int roomId);
    void OnGroupObtained(int groupId);
    void OnFirstFurnitureSet(Furniture furniture);
    void OnStoryEnded(const std::string& storyId);
    void OnUserDataLoaded();
    void TriggerJuiceStories();
    void TriggerBakeCakeStories();
    void TriggerTotalRechargeStories(int gearIndex);
    void TriggerAchievementStory(int achievementId);
    void TriggerLTStroies(const Callback<>& otherwise);
    void TriggerEventStories(const std::string& activityTag);
    bool TriggerPalaceEventStartStories(int palaceId, int chapterId);
    void TriggerPalaceEventEndStories();
    std::string TriggerPalaceChapterStories(const GameEvents::CheckTriggerPalaceChapterStory& event);
    std::string TriggerClickPalaceLevelStories(const GameEvents::CheckTriggerLevelPalaceLevelStory& event);
    std::string TriggerReTriggerPalaceStory(int palaceId, int chapterId);
    static bool WeeklyOpenStoryNeeded();

    Stories FindStoryForFurnitureSet(Furniture furniture);
    void TriggerIfItMayPlay(StoryRow story);
    std::string TriggerIfPreconditionsHold(StoryRow story);  // its id; empty when it does not play
    bool TriggerFirstThatPlays(Stories stories);
    void TriggerAtHome(VStoryTriggerType type, int para);
    void TriggerLater(StoryRow story);
    void TriggerLatestLater(Stories candidates);

    // ---- its steps ----
    void TriggerStoryStep();
    bool GoToStep(int index);
    void ReleaseCurrentStep();
    bool OpensDialogAfter(int stepId) const;
    void NextStep();
    void NextStory(int optionId, bool doNotTriggerNextStory);
    int LastStepIndex() const;
    void SkipStoryChain();
    void SkipCurrentStory();
    void Report(const std::string& storyId, const std::string& step) const;

    // ---- its end ----
    struct Ending {
        bool donotTriggerNext = false, donotSave = false;
    };
    void EndCurrentStory(Ending how);
    void ReleaseCurrentStory();
    StoryRow BlueprintStoryAfter(StoryRow story) const;
    void RunNextEvents(StoryRow story, bool donotTriggerNext);
    void GrantAndShow(StoryRow story, double delay, Action show);
    void TriggerEvent(const StoryEffect& event, bool donotTriggerNext, const std::string& storyId);
    void OpenDialog(const std::string& dialogName, StoryRow story);
    void OpenDialogSoon(const std::string& dialogName, StoryRow story);
    void RegisterDialogToBundle(const std::string& dialogName, const std::string& bundleName, bool isFullPath);
    UIBundleDes TryGetBundleName(const std::string& dialogName, StoryRow story) const;
    std::pair<int, int> AddRewardItemsInAStory(const StoryEffect& reward);  // the item and how many
    void ClaimAlbumChest(int chestId);

    StoryRow _currentStory;
    int _currentStepIndex = -1;
    StepRow _currentStoryStep;
    Ref<VStoryDialogBase> _currentDialog;
    bool _hasLostPage = false;  // a second ago it ran without a page
    int _choiceInCurrentStory = 0;
    Dict<int, int> m_rewardItemsInAStory;  // for the reports
    Stories _beingSkipped;                 // the end of one does not start the next
    bool _hasHiddenUIElements = false;
    bool _blockStory = false;
    bool _isDebug = false;  // the story plays whatever speaks against it

    // ---- what is about to come ----
    enum class Due { Story, NewRoom, RewardDialog };
    Hold Expect(Due what);
    Set<Due> _due;  // what comes in a moment; when two stories do, the first to begin ends the waiting for both
    PerPlayer<std::optional<int>> _roomToTellOf;  // this room was unlocked while the home was loading
    PerPlayer<Furniture> _lastPieceOfItsRoom;  // this piece's story waits until its complete room has been celebrated
    PerPlayer<StoryRow> _lastOfAnEvent;        // it was counted as a window, and may begin again at home

    Dict<std::string, UIBundleDes> DialogToBundle;
};
