#include "game/story/VStoryLogic.h"

#include "game/account/VAccountManager.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/story/ClearStage.h"
#include "game/story/StoryConditions.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VStoryLogic, 320);

using namespace StoryConditions;

static bool isPassed(StoryRow story) { return VUserData::Current()->IsStoryPassed(story); }

bool VStoryLogic::IsRunning() {
    auto logic = VGameRuntime::GetLogic<VStoryLogic>();
    return logic && logic->HasStoryRunning();
}

bool VStoryLogic::IsRunningOrDue() {
    auto logic = VGameRuntime::GetLogic<VStoryLogic>();
    return logic && (logic->HasStoryRunning() || !logic->_due.Empty());
}

Hold VStoryLogic::Expect(Due what) {
    _due.Add(what);
    return Hold(own([this, what] { _due.Remove(what); }));
}

std::string VStoryLogic::CurrentStoryId() const { return Format("{0}, {1}", RunningId(), _hasHiddenUIElements); }

void VStoryLogic::registerEvents() {
    ListenForTheHome();
    ListenForTimedEvents();
    ListenForThePalace();
    ListenForQuestions();
    ListenForOrders();
    ListenForTheRunningStory();
    Repeat(1, [this] { PutOffWithoutPage(); });
}

void VStoryLogic::ListenForQuestions() {
    Listen<GameEvents::WeeklyOpenStoryNeeded>([](auto& event) { event.callback(WeeklyOpenStoryNeeded()); });
    Listen<GameEvents::IsThereStoryRunning>([this](auto& event) { event.callback(RunningId()); });
    Listen<GameEvents::HasStoryRunning>([this](auto& event) { event.callback(HasStoryRunning()); });
    Listen<GameEvents::IsUIElementsHiddenByStory>([this](auto& event) {
        if (!_currentStory) _hasHiddenUIElements = false;
        event.callback(_hasHiddenUIElements);
    });
}

void VStoryLogic::ListenForOrders() {
    Listen<GameEvents::BlockStory>([this](auto&) { _blockStory = !_blockStory; });
    Listen<GameEvents::SetBlockStory>([this](auto& event) { _blockStory = event.BlockStory; });
    Listen<GameEvents::TriggerStoryByStoryID>([this](auto& event) {
        StoryRow story = VTableManager::GetStoryByID(event.StoryId);
        if (!story) Log::Error("[VStoryLogic] TriggerStoryByStoryID error : cant find Story:{0}", event.StoryId);
        if (event.TriggerCallback) event.TriggerCallback(TryToTriggerStory(story));
    });
    Listen<GameEvents::ShowStoryAlbum>([](auto&) { VMainManageDialog::Open(VManageTab::Album); });
    Listen<GameEvents::ClaimAlbumChest>([this](auto& event) { ClaimAlbumChest(event.ChestId); });
    Listen<GameEvents::DebugTriggerStory>([this](auto& event) {
        StoryRow story = VTableManager::GetStoryByID(event.storyId);
        if (!story) return;
        _isDebug = true;
        TryToTriggerStory(story);
    });
}

// ---- the start ----
bool VStoryLogic::StoryPrecondtionMatched(StoryRow story) const {
    return _isDebug || StoryConditions::StoryPrecondtionMatched(story);
}

bool VStoryLogic::MayPlay(StoryRow story) const {
    return story && StoryPrecondtionMatched(story) && (_isDebug || IsPreStoryPassed(story)) &&
           CheckStoryRetriggerability(story);
}

bool VStoryLogic::TryToTriggerStory(StoryRow story) {
    if (!story || (_currentStory && !isPassed(_currentStory) && !_isDebug)) return false;
    StoryDebug("TryToTriggerStory " + story->Id);
    return TriggerStory(story, "Story 001 ");
}

bool VStoryLogic::TryToTriggerStory(VStoryTriggerType type, const std::string& para) {
    if (_currentStory) {
        if (!isPassed(_currentStory)) return false;
        EndCurrentStory({.donotTriggerNext = true});
    }
    StoryDebug("TryToTriggerStory");
    return TriggerStory(VGameTableTools::GetStoryByTriggerTypeAndPara(static_cast<int>(type), para), "Story 000 ");
}

bool VStoryLogic::TriggerStory(StoryRow story, const char* trace) {
    if (!story || _beingSkipped.Contains(story)) return false;
    _currentStory = story;
    StoryDebug(trace + story->Id);
    return TriggerStory();
}

// A new player's first story takes the login screen away.
static bool isLoggingIn() {
    return VUIManager::HasLoginUI() && !VGameRuntime::IsNewPlayer() && !VMainLoginDialog::isLogoutIng();
}

bool VStoryLogic::TriggerStory() {
    const StoryRow story = _currentStory;
    auto refuse = [this] {
        _currentStory = nullptr;
        return false;
    };
    if (isLoggingIn() || _blockStory || VAccountManager::Instance()->IsDataUnstable() ||
        !StoryPrecondtionMatched(story)) {
        _hasHiddenUIElements = false;
        return refuse();
    }
    StoryDebug("TriggerStory");
    if (!_isDebug && !IsPreStoryPassed(_currentStory)) return refuse();
    if (!_isDebug && isPassed(story)) {
        StoryDebug("Story 004 ");
        return refuse();
    }
    const StepRow firstStep = VTableManager::GetStoryContentByID(story->GetDialogByIndex(0));
    if (!firstStep) {
        Log::Error("Story Config Error, id:{0}", story->Id);
        return refuse();
    }

    TakeTheScreen();
    m_rewardItemsInAStory.Clear();
    _currentStepIndex = 0;
    _currentStoryStep = firstStep;
    if (PageOf(firstStep) == StoryPage::ChoiceHub && VUserData::Current()->IsOptionAllFinished(story, firstStep)) {
        StoryEffect next = NextEventOf(story, 0);
        if (next.kind != StoryEffect::Story || NextEventOf(story, 1).kind != StoryEffect::None)
            Log::Error("Story Config Error, id:{0}", story->Id);
        StoryDebug("TryToTrigger LoopEnd " + next.param);
        return TriggerStory(VTableManager::GetStoryByID(next.param), "Story 001 LoopEnd") || refuse();
    }
    Report(story->Id, BiEvents::VGB_SendStoryBi::STEP_START);
    StoryDebug(Format("TriggerStory _currentStoryStep {0}", firstStep->Id));
    TriggerStoryStep();
    Send(GameEvents::UpdateAllRoomUis::Create(true));
    return true;
}

static Row<VTableFestival::Entry> IsFestivalStoryForFirstRoom(StoryRow story) {
    StoryEffect next = NextEventOf(story, 0);
    if (next.kind != StoryEffect::Tutorial || next.param != "intro_festival_initial_cur_help") return nullptr;
    return VGameTableTools::GetFestivalForFirstRoom(story->RoomId);
}

void VStoryLogic::TakeTheScreen() {
    const StoryRow story = _currentStory;
    if (!IsSpecialStory(story)) {
        ClearStageExcept({"Main_Login_Select_Dialog", "Main_Edition_Error_Dialog"});
        VUserData::Current()->currentRunningStory = story->Id;
    }
    Send<GameEvents::SetAllMainDialogUiElementInvisible>();
    Send(PalaceEvents::SetAllPalaceDialogUiElementActive::Create(false));
    StoryDebug(Format("Story 100 {0}", _hasHiddenUIElements));
    _hasHiddenUIElements = true;
    Send(GameEvents::StoryStart::Create(story->Id));
    if (auto festival = IsFestivalStoryForFirstRoom(story))
        Send(GameEvents::ResetFestivalInitFte::Create(story->Id, story->RoomId, festival->PlatformId));
}
