// What starts a step of a tutorial, and what follows its end.
#include "game/story/VIntroLogic.h"

#include "game/account/VAccountManager.h"
#include "game/events/Ask.h"
#include "game/palace/map/IPalaceMap.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameConfig.h"
#include "game/story/VIntroManager.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

// Turns events of the game into triggers, offers each to the loaded groups, and shows the step
// that answers. _Trigger is the centre: FindStepFor picks a step, which either runs at once or
// waits in _waitingDialogAppear until its dialog has fully appeared. The end of a step comes back
// as a StepFinished trigger, which records the step, perhaps ends its group, and then looks for
// the next one. _runningStep is shared by all of this: while it is set, other groups get no
// triggers. A running story holds everything up, and GoOnAfterStory picks up the thread.
LOGIC(VIntroLogic, 280);

using GameEvents::IntroTrigger;

// In production the flag has no effect. In other builds DebugOpen decides, and it starts as true.
bool VIntroLogic::IsSwitchedOn() { return VGameConfig::BuildEnv == "production" || DebugOpen; }
bool VIntroLogic::IsLevelIntroRunning() const { return _runningStep && _runningStep->isLevelIntro; }
bool VIntroLogic::IsMaskActive() const { return _runningStep && _runningStep->IsMaskActive(); }
int VIntroLogic::GetRunningGroup() const { return _runningStep ? static_cast<int>(_runningStep->Group) : -1; }

// With no running step this gives a readable sentence, not an empty string, so it cannot be used
// to test whether one runs.
std::string VIntroLogic::GetRunningStepName() const {
    return _runningStep ? _runningStep->stepName : "There is no intro step name";
}

// Gives the name of the story that is running, or an empty string when there is none.
static std::string runningStory() { return Ask<GameEvents::IsThereStoryRunning, std::string>(); }

// ---- listeners; of those that hear the same event the later one comes first ----
void VIntroLogic::registerEvents() {
    // Must come first, so that the co-groups are known before an event can end a group.
    VIntroManager::Instance()->InitCoGroup();
    // The order of these calls decides who hears a shared event first. DialogPushFinish is heard
    // in ListenForTriggers, then by RunWaitingSteps, and then by the palace loading in
    // ListenForLevels.
    ListenForLevels();
    ListenForControl();
    ListenForTriggers();
    ListenForLoading();
}

void VIntroLogic::ListenForControl() {
    using namespace GameEvents;
    Listen<IntroTrigger>([this](auto& trigger) { _Trigger(trigger); });
    Listen<ShowUserConflict>([](auto&) { Send<FteForceFinishAll>(); });
    Listen<FteForceFinishAll>([this](auto&) { ForceFinishAll(); });
    Listen<IntroEnable>([this](auto& event) { _IntroEnable(event.group, event.enable); });
    Listen<ScreenFadeState>([this](auto& event) { OnScreenFadeState(event.hasScreenFade); });
    Listen<VUIEvents::DialogPushFinish>([this](auto& event) { RunWaitingSteps(event.dialogName); });
    Listen<UserProfilesMergeConflict>([this](auto&) {
        if (!_runningStep) return;
        // Kept in a local because Finish may clear or replace _runningStep. The group is then
        // dropped without being saved, and its co-groups are left alone.
        VIntroGroup group = _runningStep->Group;
        _runningStep->Finish(false);
        FinishGroup(group, false);
    });
    Listen<StoryStart>([this](auto&) {
        if (_runningStep) _runningStep->Pause();
    });
    // Put off by a delay of zero, so that GoOnAfterStory asks about stories after this event has
    // been handled, not in the middle of it.
    Listen<StoryEnd>([this](auto&) { Delay(0, [this] { GoOnAfterStory(); }); });
    Listen<IntroPause>([this](auto& event) {
        if (_runningStep) _runningStep->Pause();
        // The step is let go without being recorded as finished, so a later trigger may start it
        // again.
        if (event.clear) _runningStep = nullptr;
    });
    Listen<IntroResume>([this](auto&) {
        // A step that a story has paused stays paused; StoryEnd wakes it.
        if (_runningStep && runningStory().empty()) _runningStep->Resume();
    });
}

// _Trigger drops whatever arrives during a story, the end of a step included. Such an end is sent
// again here; otherwise the step would go on counting as the running one and keep all other groups
// from taking triggers.
void VIntroLogic::GoOnAfterStory() {
    if (!_runningStep || !runningStory().empty()) return;  // another story may follow at once
    if (_runningStep->HasEnded())                          // during the story, so nobody has heard of it
        _Trigger(*IntroTrigger::StepFinished(_runningStep->stepName, _runningStep->Group));
    else
        _runningStep->Resume();
}

template <class E, class MakeTrigger> void VIntroLogic::TriggerOn(MakeTrigger make) {
    // The maker is captured by value because the listener outlives this call. Its result is
    // dereferenced at once, so it must not return null.
    Listen<E>([this, make](E& event) { _Trigger(*make(event)); });
}

static auto furnitureUpdated(const char* logLine) {
    // Only the pointer is captured, so the log line has to be a string literal or live as long as
    // the listener.
    return [logLine](auto&) {
        Log::Info(logLine);
        return IntroTrigger::FurnitureUpdated();
    };
}

void VIntroLogic::ListenForTriggers() {
    using namespace GameEvents;
    using Make = IntroTrigger;
    TriggerOn<VUIEvents::DialogPush>([](auto& e) { return Make::DialogPush(e.dialogName); });
    TriggerOn<VUIEvents::DialogPop>([](auto& e) { return Make::DialogPopFinish(e.dialogName, e.dialog); });
    TriggerOn<EnterRoomDecorationModeAnimFinished>([](auto&) { return Make::DecorationModeEntered(); });
    TriggerOn<FteTriggerNextOne>([](auto& e) { return Make::BridgeTriggered(e.fteName); });
    TriggerOn<GameLevelPageStarted>([](auto& e) { return Make::GamePageEntered(e.levelPageId); });
    TriggerOn<PhotoCloseButtonShowUp>([](auto&) { return Make::PhotoButtonShown(); });
    TriggerOn<EraseBoosterItemExpanded>([](auto&) { return Make::BoosterItemExpanded(); });
    TriggerOn<VGH_AllMainDialogUiElementAnimationCompleted>([](auto&) { return Make::HomeAnimDone(); });
    TriggerOn<UserDataProps::Beauty>([](auto&) { return Make::FurnitureOwnedCountAchieved(); });
    TriggerOn<ObtainFurnitureGroup>(furnitureUpdated("intro: ObtainFurnitureGroup"));
    TriggerOn<ObtainFurniture>(furnitureUpdated("intro: ObtainFurniture"));
    TriggerOn<VGH_FirstFurnitureSetInFurnitureGroup>(furnitureUpdated("intro: VGH_FirstFurnitureSetInFurnitureGroup"));
    TriggerOn<MainDecorationSelectOpened>([](auto& e) { return Make::MainDecorationSelectOpened(e.furGroupId); });
    TriggerOn<MainDecorationBuyOpened>([](auto& e) { return Make::MainDecorationBuyOpened(e.furGroupId); });
    TriggerOn<MainDecorationBuyWillOpen>([](auto& e) { return Make::MainDecorationBuyWillOpen(e.furGroupId); });
    TriggerOn<UserResSyncAnim>([](auto& e) { return Make::PropAnimDone(e.type); });
    TriggerOn<PalaceEvents::PalaceEnterRoom>([](auto& e) { return Make::PalaceEnterRoom(e.ChapterId); });
    TriggerOn<FteEnd>([](auto& e) {
        Log::Info("intro: Listen FteEnd");
        return Make::GroupFinished(e.fteId);
    });
    // Of the pop conditions just enter_home matters here; it stands for the room being loaded.
    Listen<PopDialogEvents::PopCondition>([this](auto& event) {
        if (event.condition == VPopCondition::enter_home) _Trigger(*Make::RoomLoaded());
    });
    // Heard when the dialog has finished appearing, whereas the general DialogPush trigger above
    // comes from the push itself.
    Listen<VUIEvents::DialogPushFinish>([this](auto& event) {
        if (event.dialogName == "Main_Palace_Extra_Key_Dialog") _Trigger(*Make::PalaceKeyExtraOpen());
    });
    Listen<PalaceEvents::PalaceEventTriggerIntro>([this](auto& event) { OnPalaceTrigger(event); });
}

// Enter and unlocked nodes become different triggers. For sub nodes only the one with subIndex 1
// counts, so unlocking the second or third sub node triggers nothing.
void VIntroLogic::OnPalaceTrigger(const PalaceEvents::PalaceEventTriggerIntro& event) {
    using Kind = PalaceEvents::PalaceEventTriggerIntro::EIntroType;
    const Palace::NodeIndexKey& node = event.LevelNode;
    if (event.IntroType == Kind::Enter)
        _Trigger(*IntroTrigger::PalaceEnterMain(event.Map->PalaceChapterId(), node.levelLineIndex));
    else if (event.IntroType == Kind::LevelNode && node.IsMain())
        _Trigger(*IntroTrigger::PalaceNodeUnlocked(node.sectionIndex));
    else if (event.IntroType == Kind::LevelNode && node.IsSub() && node.subIndex == 1)
        _Trigger(*IntroTrigger::PalaceSubNodeUnlocked(event.Map->PalaceChapterId()));
}

// ---- starting a step ----
bool VIntroLogic::TakesTriggers(const GroupData& data) const {
    // Slots are reused, not erased, so free ones stay in the list with the group None and have to
    // be skipped.
    if (data.group == VIntroGroup::None || !data.enable) return false;
    if (!data.ignoreFinish && VIntroManager::IsGroupFinished(data.group)) return false;
    // This is what keeps tutorials one at a time: while a step runs, only its own group may
    // answer.
    return !_runningStep || _runningStep->Group == data.group;
}

// Of each group only the first unfinished step is asked.
VIntroLogic::Step VIntroLogic::FindStepFor(const IntroTrigger& trigger) const {
    // The first group with a fitting step wins, so the order of the slots is the priority. If
    // steps A, B and C belong to a group and A is finished, only B is asked; should B decline, the
    // search goes on with the next group, not with C.
    for (const GroupData& data : _intros) {
        if (!TakesTriggers(data)) continue;
        auto next = std::ranges::find_if_not(data.steps, [](const Step& step) { return step->IsFinished(); });
        if (next != data.steps.end() && (*next)->ShouldExec(trigger)) return *next;
    }
    return nullptr;
}

void VIntroLogic::_Trigger(const IntroTrigger& trigger) {
    // Triggers that come at such a time are lost, not queued.
    if (VAccountManager::Instance()->IsDataUnstable() || !runningStory().empty()) return;
    Log::Info("evt " + NameOf(trigger.trigger));
    // Has to precede the search: it clears _runningStep and records the step, so that the search
    // below can find the following step of the group or one of another group.
    if (trigger.trigger == VIntroTrigger::StepFinished) _OnStepFinish(trigger.group, trigger.info);
    Step step = FindStepFor(trigger);
    if (!step) return;
    // The next step's button is gone: he has done that already, as taken the gift.
    if (trigger.trigger == VIntroTrigger::StepFinished && step->IsWithoutButton()) return EndGroup(step->Group);
    step->Prepare();
    // A step started by the push of a dialog normally waits for DialogPushFinish, when
    // RunWaitingSteps shows it. Steps with dialogPushBegin do not wait.
    if (trigger.trigger != VIntroTrigger::DialogPush || step->dialogPushBegin) return Run(step);
    // The same dialog may be pushed again before the step was shown; without the test the step
    // would be queued twice.
    if (!_waitingDialogAppear.Contains(step)) _waitingDialogAppear.push_back(step);
    Log::Info("intro: will exec step " + step->stepName);
}

// It counts as running first: showing it may close dialogs, and their triggers must not start another.
void VIntroLogic::Run(const Step& step) {
    _runningStep = step;
    Log::Info("intro: exec step " + step->stepName);
    step->Execute();
}

// Applies the same gates as _Trigger but starts and records nothing. It asks all unfinished steps
// of a group, not just the first, so a yes does not promise that _Trigger would start a step right
// now.
bool VIntroLogic::CouldTrigger(const IntroTrigger& trigger) {
    Log::Info("CouldTrigger 000");
    if (VAccountManager::Instance()->IsDataUnstable()) return false;
    Log::Info("CouldTrigger 001");
    std::string story = runningStory();
    Log::Info("CouldTrigger 002");
    if (!story.empty()) {
        Log::Info("CouldTrigger 003 {0}", story);
        return false;
    }
    Log::Info("evt " + NameOf(trigger.trigger));
    auto wouldStart = [&](const Step& step) { return !step->IsFinished() && step->ShouldExec(trigger); };
    for (const GroupData& data : _intros)
        if (TakesTriggers(data) && std::ranges::any_of(data.steps, wouldStart)) return true;
    Log::Info("CouldTrigger 004");
    return false;
}

void VIntroLogic::RunWaitingSteps(const std::string& dialogName) {
    // Loops over a copy, since entries are removed from the list on the way.
    for (const Step& step : List<Step>(_waitingDialogAppear)) {
        if (step && step->Param() != dialogName) continue;
        // Removed before the checks below, so a step that fails them has to be triggered anew by
        // another push. Null entries get this far too and are cleared out.
        _waitingDialogAppear.Remove(step);
        // Asked a second time because things may have changed between the push and the end of its
        // animation.
        if (!step || !step->ShouldExec(*IntroTrigger::DialogPush(dialogName))) continue;
        const bool isClosed = !VUIManager::FindDialogByName(dialogName);               // by a quick player
        if (isClosed || step->IsWithoutButton() || !runningStory().empty()) continue;  // it comes the next time
        if (dialogName == "Main_Dialog" && VIntroManager::Instance()->IsLoadingToMainDialog()) {
            // The fade still covers the main dialog. The step already counts as running, which
            // blocks other groups, but OnScreenFadeState executes it when the fade is over.
            _waitingForLoadingMainDialog = true;
            _runningStep = step;
            Log::Info("intro: exec step " + step->stepName);
        } else {
            Run(step);
        }
    }
}

void VIntroLogic::OnScreenFadeState(bool hasScreenFade) {
    VIntroManager::Instance()->SetLoadingToMainDialog(hasScreenFade);
    // The flag is consumed only at the end of a fade: when one begins, the first condition returns
    // before the exchange is reached. Later fades do nothing here until RunWaitingSteps sets the
    // flag again.
    if (hasScreenFade || !std::exchange(_waitingForLoadingMainDialog, false)) return;
    if (_runningStep) _runningStep->Execute();
    RoutineExtensions::DoDelay([] { Send<GameEvents::ForcePushHomeAnimCompletedFte>(); }, 0.1);
}

// ---- the end of a step, and of a group ----
void VIntroLogic::_OnStepFinish(VIntroGroup group, const std::string& stepName) {
    // The local reference keeps the step for the comparisons below, after the member has been
    // cleared.
    const Step finished = std::exchange(_runningStep, nullptr);  // also when its group is over already
    Ptr<GroupData> data = FindLoaded(group);
    if (!data || VIntroManager::IsGroupFinished(group)) return;
    bool wasFinal = false;
    // There is no break, so steps that share the name are all treated as finished, and one final
    // step among them is enough.
    for (const Step& step : data->steps) {
        if (step->stepName != stepName) continue;
        // A mismatch is only logged; the step named by the trigger is recorded all the same.
        if (!finished)
            Log::Error("intro: running step is null " + stepName);
        else if (finished->stepName != stepName)
            Log::Error("intro: finish step not equal to running step" + stepName + "  " + finished->stepName);
        Log::Info("intro: finish step " + stepName);
        // Repeatable steps are never added here, so they do not pass the test of all steps below.
        // A group that has one normally needs a finalStep to end.
        if (!step->canRepeat) _status.Add(Lower(stepName));
        if (step->saveStep) VIntroManager::Instance()->SetSaveBeforeFinish(group);
        wasFinal |= step->finalStep;
    }
    auto isRecorded = [this](const Step& step) { return IsStepFinished(step->stepName); };
    // With steps a, b and c, where b is final, the group ends after b even if c was never shown.
    if (wasFinal || std::ranges::all_of(data->steps, isRecorded)) EndGroup(group);
}

// A lesson that was played to its end does not come again at the next try.
static void rememberLesson() {
    if (auto lesson = VGameTableTools::GetLevelIntro(VUserData::Current()->GetLevel(), true))
        VUserData::Current()->SetLevelIntroTypePassed(lesson->Type);
}

void VIntroLogic::EndGroup(VIntroGroup group) {
    Log::Info("Intro >> finish " + NameOf(group));
    // Must come before FinishGroup, which unloads the group, so that FindLoaded would no longer
    // find it.
    if (group == VIntroGroup::IntroInM3LevelIntro && FindLoaded(group)) rememberLesson();
    FinishGroup(group, true);
    for (VIntroGroup coGroup : VIntroManager::Instance()->CoGroups(group)) {
        Log::Info("Intro >> finish co g " + NameOf(coGroup));
        FinishGroup(coGroup, false);
    }
    // Comes last, when the group and its co-groups have given up their slots.
    _LoadIntros();
}

void VIntroLogic::FinishGroup(VIntroGroup group, bool needSave) {
    Log::Info("intro: finish group " + NameOf(group));
    if (needSave) VIntroManager::Instance()->FinishGroup(group);
    // Counts down only while the group is loaded, and therefore before Unload. A group that
    // appears among its own co-groups comes here twice but is counted once.
    if (Ptr<int> count = CountOf(group); count && FindLoaded(group)) --*count;
    Unload(group);
}

void VIntroLogic::ForceFinishAll() {
    // Cleared before Finish is called, so that nothing set off by it still sees this step as
    // running. Other loaded groups and waiting steps are not touched.
    if (Step running = std::exchange(_runningStep, nullptr)) running->Finish(true);
}

void VIntroLogic::_IntroEnable(VIntroGroup group, bool enable) {
    Ptr<GroupData> data = FindLoaded(group);
    if (!data) return;
    data->enable = enable;
    // The group stays loaded. Enabling it again does not resume the paused step; a new trigger has
    // to start one.
    if (!enable && _runningStep && _runningStep->Group == group) std::exchange(_runningStep, nullptr)->Pause();
}

void VIntroLogic::ForgetFinishedSteps(const GroupData& data) {
    // Names are stored in lower case, so they must be lowered here as well to be found.
    for (const Step& step : data.steps) _status.Remove(Lower(step->stepName));
}
