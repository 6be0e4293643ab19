// The story that runs: its pages, the player's choices, and skipping it.
#include "engine/data/Json.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/activities/album/VAlbumData.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/VStoryLogic.h"
#include "game/story/VStoryTriggerType.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using BiEvents::VGB_SendStoryBi;
using GameUtils::IsConfigStringNull;
using Kind = VStoryTriggerType;

static List<Box> GetHighlightRects(int stepId) { return Ask<GameEvents::GetRectListForStory, List<Box>>(stepId); }

void VStoryLogic::ListenForTheRunningStory() {
    using namespace GameEvents;
    Listen<StoryNextStep>([this](auto&) { NextStep(); });
    Listen<StoryNextStory>([this](auto& event) { NextStory(event.optId, false); });
    Listen<StorySkip>([this](auto&) { SkipStoryChain(); });
    Listen<IsOpenDialogInStoryEnd>([this](auto& event) { event.callback(OpensDialogAfter(event.currentStep)); });
    Listen<StoryForceFinishAll>([this](auto& event) {
        if (_currentStory) EndCurrentStory({.donotTriggerNext = true, .donotSave = event.donotSave});
    });
    Listen<StoryJumpToLastStep>([this](auto&) {
        StoryDebug("Story 100 " + RunningId());
        Send<StoryCloseCurrentDialog>();
        StoryDebug("Story 101 " + RunningId());
        SkipCurrentStory();
    });
    Listen<CheckRectListForStory>([this](auto&) {
        if (_currentDialog && _currentStoryStep) _currentDialog->SetMask(GetHighlightRects(_currentStoryStep->Id));
    });
    Listen<RegisterDialogBundleNameForStoryTrigger>(
        [this](auto& event) { RegisterDialogToBundle(event.Dialog, event.ResBundle, event.IsFullPath); });
}

void VStoryLogic::Report(const std::string& storyId, const std::string& step) const {
    Send(VGB_SendStoryBi::Create(storyId, step, m_rewardItemsInAStory));
}

// ---- pages ----
void VStoryLogic::TriggerStoryStep() {
    StoryDebug("TriggerStoryStep");
    ReleaseCurrentStep();
    const StoryRow story = _currentStory;
    const StepRow step = _currentStoryStep;
    std::string name = Format("Main_Story_Type_{0}_Dialog", PageOf(step) == StoryPage::Silent ? 0 : step->Type);
    Send(GameEvents::StoryStepTriggered::Create(step->Id));
    auto photo = VGameTableTools::GetPhotoByResource(step->UiBgRes);
    VAlbumData& album = VAlbumData::Current();
    const bool isNewPhoto = photo && album.AddPhoto(photo->Id);

    _currentDialog = VUIManager::PushDialog<VStoryDialogBase>(name);
    _currentDialog->Init(story, step, GetHighlightRects(step->Id), isNewPhoto && album.IsAlbumEnabled());
    const int nextStep = story->GetDialogByIndex(_currentStepIndex + 1);
    if (const StepRow next = VTableManager::GetStoryContentByID(nextStep)) _currentDialog->ReadyBackgroundOf(next);
    if (VGB_SendStoryBi::IsMatchStory(story->Id)) Report(story->Id, std::to_string(step->Id));
    StoryDebug("TriggerStoryStep, dlg name = " + name);
}

// An answered page closes itself. One that a log-out takes away has no answer.
void VStoryLogic::ReleaseCurrentStep() {
    Ref<VStoryDialogBase> page = std::exchange(_currentDialog, nullptr);
    if (page && VMainLoginDialog::isLogoutIng()) page->OnClose();
}

bool VStoryLogic::OpensDialogAfter(int stepId) const {
    if (!_currentStory || !_currentStoryStep || stepId != VGameTableTools::GetLastStepOfStory(_currentStory))
        return false;
    return std::ranges::any_of(NextEventsOf(_currentStory),
                               [](auto& next) { return next.kind == StoryEffect::Dialog; });
}

// Ends the story when it has no such step.
bool VStoryLogic::GoToStep(int index) {
    _currentStepIndex = index;
    int stepId = _currentStory->GetDialogByIndex(index);
    StepRow step = stepId != 0 ? VTableManager::GetStoryContentByID(stepId) : nullptr;
    if (!step) {
        EndCurrentStory({});
        return false;
    }
    ReleaseCurrentStep();
    _currentStoryStep = step;
    StoryDebug(Format("NextStep, _currentStoryStep = {0}", step->Id));
    return true;
}

void VStoryLogic::NextStep() {
    if (!_currentStory) return;
    if (_currentStoryStep) Send(GameEvents::StoryContentFinishBi::Create(_currentStoryStep->Id));
    int index = _currentStepIndex + 1;
    StoryDebug(Format("NextStep, _currentStepIndex = {0}", index));
    StoryDebug(Format("NextStep, currentStepId = {0}", _currentStory->GetDialogByIndex(index)));
    if (GoToStep(index)) TriggerStoryStep();
}

int VStoryLogic::LastStepIndex() const {
    return std::max(0, static_cast<int>(UpToGap(_currentStory->Dialog).size()) - 1);
}

void VStoryLogic::JumpToLastStep() {
    if (!_currentStory) return;
    int index = LastStepIndex();
    StoryDebug(Format("NextStep, _lastStepIndex = {0}", index));
    StoryDebug(Format("NextStep, lastStepId = {0}", _currentStory->GetDialogByIndex(index)));
    if (GoToStep(index)) TriggerStoryStep();
}

// ---- choices ----
void VStoryLogic::NextStory(int optionId, bool doNotTriggerNextStory) {
    if (!_currentStory || !_currentStoryStep) return;
    const StoryRow story = _currentStory;
    const int stepId = _currentStoryStep->Id;
    const StoryEffect option = OptionOf(_currentStoryStep, optionId);
    Send(GameEvents::StoryContentFinishBi::Create(stepId));
    _choiceInCurrentStory = optionId;

    auto paramOf = [&](int kind) {
        return option.kind == kind && !IsConfigStringNull(option.param) ? option.param : "";
    };
    std::string nextStoryId = paramOf(StoryEffect::Story);
    const std::string nextFteId = paramOf(StoryEffect::Tutorial);
    bool hasEffect = option.kind >= StoryEffect::Story && option.kind <= StoryEffect::Items;
    if (StoryRow blueprint = hasEffect ? nullptr : BlueprintStoryAfter(story)) nextStoryId = blueprint->Id;
    if (!paramOf(StoryEffect::Item).empty() || !paramOf(StoryEffect::Items).empty()) AddRewardItemsInAStory(option);

    const bool wasDebug = _isDebug;
    EndCurrentStory({.donotTriggerNext = !nextStoryId.empty() || !nextFteId.empty()});
    _isDebug = wasDebug;  // the story that he chose is part of the test
    StoryDebug(
        Format("nextTriggerType = {0}, nextStoryId = {1}, nextFteId = {2}", option.kind, nextStoryId, nextFteId));

    if (option.kind == StoryEffect::Story && !doNotTriggerNextStory) {
        TriggerStory(VTableManager::GetStoryByID(nextStoryId), "Story 006 ");
    } else if (!nextFteId.empty()) {
        Send(GameEvents::ShowMainDialogMaskForSomeTime::Create(0.8f));
        Delay(0.6, [nextFteId] { Send(GameEvents::FteTriggerNextOne::Create(nextFteId)); });
    } else if (!paramOf(StoryEffect::Item).empty()) {
        Send(GameEvents::UserAddItem::Create(ParseInt(option.param), 1, Format("storystep_{0}", stepId)));
    } else if (KindOf(story) == Kind::Festival) {
        TriggerStory(VTableManager::GetStoryByID(nextStoryId), "Story 007 ");
    }
    if (KindOf(story) == Kind::PalaceChapterFirstEnter || KindOf(story) == Kind::PalaceChapterNotFirstEnter)
        Delay(0.6, [] { Send(GameEvents::IntroTrigger::PalaceEnterMain(-1, -1)); });  // for tutorials of any chapter
}

// ---- skipping: each story ends as if its last page had been answered ----
// At a hub this takes the next option that is left.
static std::string GetNextStoryIdIfExists(StoryRow story) {
    auto storyOf = [](const StoryEffect& effect) { return effect.kind == StoryEffect::Story ? effect.param : ""; };
    StepRow last = VGameTableTools::GetLastContentForStory(story->Id);
    if (last && PageOf(last) == StoryPage::ChoiceHub) {
        std::string afterHub = storyOf(NextEventOf(story, 0));
        JsonValue taken = VUserData::Current()->GetStoryOptionRecord(story->Id);
        for (int option = 1; option <= last->OptionCount; ++option) {
            if (BoolOf(*taken, std::to_string(option).c_str())) continue;
            std::string branch = OptionOf(last, option).param;
            if (!VTableManager::GetStoryByID(branch)) return afterHub;
            VStoryLogic::TakeOption(story->Id, option);
            return branch;
        }
        // The story after a hub that is done counts as told, even if it is not skipped along.
        if (!afterHub.empty()) VUserData::Current()->SetStoryPassed(afterHub, 0, true);
        return afterHub;
    }
    for (const StoryEffect& next : NextEventsOf(story))
        if (next.kind == StoryEffect::Story) return next.param;
    std::string chosen = last ? storyOf(OptionOf(last, last->AutoOption)) : "";
    return VTableManager::GetStoryByID(chosen) ? chosen : "";
}

// The first story after this one that is not skipped along.
static StoryRow GetStoryChain(StoryRow story, List<StoryRow>& skippableList) {
    constexpr int mostVisits = 4;  // of a hub: one for each option, and one to leave it
    for (;;) {
        story = VTableManager::GetStoryByID(GetNextStoryIdIfExists(story));
        if (!story || !IsSkippedAlong(story)) return story;
        if (std::ranges::count(skippableList, story) == mostVisits) return nullptr;  // the table leads in a circle
        skippableList.push_back(story);
    }
}

void VStoryLogic::SkipStoryChain() {
    if (!_currentStory || _currentStory->SkipType == 0) return;
    Ref<VStoryDialogBase> page = std::exchange(_currentDialog, nullptr);
    Stories following;
    StoryRow next = GetStoryChain(_currentStory, following);

    _beingSkipped = following;
    engine::guard("skipping", [&] {
        SkipCurrentStory();
        for (StoryRow story : following) {
            _currentStory = story;
            m_rewardItemsInAStory.Clear();
            SkipCurrentStory();
        }
    });
    _beingSkipped.clear();

    if (page) page->OnClose();
    if (next != _currentStory) TriggerStory(next, "Story 005 ");
}

void VStoryLogic::SkipCurrentStory() {
    if (!_currentStory) return;
    if (VGB_SendStoryBi::IsMatchStory(_currentStory->Id)) Report(_currentStory->Id, VGB_SendStoryBi::STEP_SKIP);
    if (!GoToStep(LastStepIndex())) return;
    _isDebug = false;
    NextStory(_currentStoryStep->AutoOption, true);
}

void VStoryLogic::TakeOption(const std::string& storyId, int option) {
    auto player = VUserData::Current();
    Json taken = *player->GetStoryOptionRecord(storyId);
    taken[std::to_string(option)] = true;
    player->SetStoryOptionRecord(storyId, taken);
}
