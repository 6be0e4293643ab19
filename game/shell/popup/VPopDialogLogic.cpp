#include "game/shell/popup/VPopDialogLogic.h"

#include "game/ads/VAdLogic.h"
#include "game/events/Ask.h"
#include "game/level/VEraseManager.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/AfterDisappearing.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/queries/Search.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VCommonEmptyDialog.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VPopDialogLogic, 250);

using Dialog = Ref<VGameDialogBase>;
using EatType = VPopDialogLogic::EatType;

void VPopDialogLogic::registerEvents() {
    for (PopRow row : SortedBy(&VTablePopDialog::Entry::Order, Where(VTableManager::GetPopDialog().entries)))
        _popEvents[row->Condition].push_back(row);
    OfferPopDialog(this, PopEvent::after_level_animation, [this] { return HoldForAfterLevelAnimations(); });
    OfferNotice(this, Notice::Login, [this] {
        if (std::exchange(_loginRunWaits, false)) StartLoginRun();
        return ShowingPopDialog();
    });
}

// ---- occasions ----
void VPopDialogLogic::On(PopDialogEvents::PopCondition& e) {
    Callback<> onCompleted = std::exchange(e.onPopCompeletedHandle, nullptr);
    if (e.condition == PopCondition::switch_room && e.blockPopDialog) return onCompleted();
    const bool isAfterLevel = e.condition == PopCondition::m3_pass || e.condition == PopCondition::m3_fail;
    if (isAfterLevel && !std::exchange(_isLevelCounted, false)) _windowsLeft = windowsAtATime;
    if (e.condition == PopCondition::logged_in) _windowsLeft = windowsAtATime;
    if (isAfterLevel && ShowingPopDialog())
        StartRoutine(StartRunLater(e.condition, std::move(onCompleted)));
    else
        StartRun(e.condition, std::move(onCompleted));
}

// What the level has brought comes after what coming home has opened and led to, not on top of it.
Routine VPopDialogLogic::StartRunLater(PopCondition condition, Callback<> onCompleted) {
    const int levels = _levelsBegun;
    co_await Until([this, levels] { return !ShowingPopDialog() && (levels != _levelsBegun || IsBackWhereItBegan()); });
    if (levels == _levelsBegun) co_return StartRun(condition, std::move(onCompleted));
    onCompleted();
    PopQueueEnd(condition);
}

bool VPopDialogLogic::IsBackWhereItBegan() const {
    auto top = VUIManager::GetTop();
    return !top || _screen.Contains(top);
}

bool VPopDialogLogic::HasOpenedEnough() {
    auto queue = VGameRuntime::GetLogic<VPopDialogLogic>();
    return queue && queue->_windowsLeft <= 0;
}

bool VPopDialogLogic::IsLoginRunDue() {
    auto queue = VGameRuntime::GetLogic<VPopDialogLogic>();
    const bool isLoggingIn = VGameNetwork::login.Stage() == LoginStage::Connecting;
    return queue && (queue->_loginRunWaits || queue->_shouldNotifyLoginFinishedWhenLoadingClosed || isLoggingIn);
}

void VPopDialogLogic::CountWindow() {
    if (auto queue = VGameRuntime::GetLogic<VPopDialogLogic>()) --queue->_windowsLeft;
}

void VPopDialogLogic::BeginLevel() {
    ++_levelsBegun;
    _windowsLeft = windowsAtATime;
    _isLevelCounted = true;
}

void VPopDialogLogic::On(GameEvents::LoginFinished&) {
    const bool isAnotherStart = std::exchange(_hasLoggedIn, true) && !VMatch3::VEraseManager::IsInM3();
    if (isAnotherStart) _windowsLeft = windowsAtATime;
    if (VUIManager::HasLoginUI())
        _shouldNotifyLoginFinishedWhenLoadingClosed = true;
    else
        StartLoginRun();
}

void VPopDialogLogic::On(GameEvents::LoginUIClosed&) {
    _isGameComplete = true;
    if (std::exchange(_shouldNotifyLoginFinishedWhenLoadingClosed, false)) StartLoginRun();
}

// A tutorial or a story does not count: it lets the run begin, and ends it at once. Only an event's story puts it off.
static bool isDoingSomething() {
    const bool hasOpenedSomething = VUIManager::GetDialogDepth() > 1 || IsHomeInUse();
    return hasOpenedSomething && !VGameRuntime::IsIntroRunning() && !Ask<GameEvents::HasStoryRunning>();
}

// Coming home may have opened a dialog by now, or be about to, and so may he: the login's come after it, not on top of
// it. Who is in a level sees them when he is back.
void VPopDialogLogic::StartLoginRun() {
    const bool isCovered = VAdLogic::ShowingAd() || VMatch3::VEraseManager::IsInM3() || isDoingSomething();
    const bool awaitsAnswer = VMainWaitingDialog::waitingDepth > 0;
    _loginRunWaits = ShowingPopDialog() || IsScreenProtected() || awaitsAnswer || isCovered;
    if (!_loginRunWaits) StartRun(PopCondition::logged_in);
}

// ---- a run ----
void VPopDialogLogic::StartRun(PopCondition condition, Callback<> onCompleted) {
    Send(PopDialogEvents::PopEnterOrExitCondition::Create(condition, true));
    auto onEnd = loose([condition, onCompleted] {
        onCompleted();
        Send(PopDialogEvents::PopEnterOrExitCondition::Create(condition, false));
    });
    if (!ShowingPopDialog()) _screen = VUIManager::Dialogs();
    PopDialogs({.condition = condition, .onEnd = onEnd, .screen = VUIManager::Dialogs(), .levels = _levelsBegun});
}

// It may come at any login, is soon over, and leads into no tutorial.
static bool isEventStoryRunning() {
    auto story = VTableManager::GetStoryByID(VUserData::Current()->currentRunningStory->value_or(""));
    return story && story->RoomId == 0;
}

void VPopDialogLogic::PopDialogs(Run run) {
    if (!VUIManager::Instance()) return;  // the game is ending
    const List<PopRow>& rows = _popEvents[run.condition];
    for (;; ++run.index) {
        if (VGameRuntime::IsIntroRunning() || Ask<GameEvents::HasStoryRunning>()) {
            _loginRunWaits |= run.condition == PopCondition::logged_in && isEventStoryRunning();
            run.onEnd();
            run.showing.End();
            _popEnterCnt[run.condition] = 0;
            return PopQueueEnd(run.condition);
        }
        if (run.index == 0) {
            Log::Info("pop dialog init Count {0}", NameOf(run.condition));
            _curTryPopCounts[run.condition] = 0;
            ++_popEnterCnt[run.condition];
        }
        if (!rows.Has(run.index)) return EndRun(run);
        if (HasLedAway(run)) return EndRunThatLedAway(run);
        PopRow row = rows[run.index];
        if (MustWait(run, row)) continue;
        if (Dialog dialog = AskFor(run, row)) return WaitFor(dialog, std::move(run), row);
    }
}

bool VPopDialogLogic::MustWait(const Run& run, PopRow row) const {
    const bool isLoginFirst = run.condition != PopCondition::logged_in && IsLoginRunDue();
    const bool hasSeenEnough = _windowsLeft <= 0 || isLoginFirst;
    switch (EatType{row->Eat}) {
        case EatType::BeEaten: return run.hasPopped || hasSeenEnough;
        case EatType::Waits: return hasSeenEnough;
        default: return false;
    }
}

// Whether one of its dialogs has led into a level, or to a dialog that was not there when the run began.
bool VPopDialogLogic::HasLedAway(const Run& run) const {
    if (!run.hasPopped) return false;
    auto top = VUIManager::GetTop();
    if (run.levels == _levelsBegun && (!top || run.screen.Contains(top))) return false;
    Log::Info("pop dialog has led away to {0}", VUIManager::DumpUIStack());
    return true;
}

// The login's dialogs pay out rewards, so those that are left come when he is back.
void VPopDialogLogic::EndRunThatLedAway(const Run& run) {
    if (run.condition == PopCondition::logged_in) _loginRunWaits = true;
    EndRun(run);
}

static bool isPrevented() {
    auto prevented = std::make_shared<bool>(false);
    Send(PopDialogEvents::PopQueryPrevent::Create(loose([prevented] { *prevented = true; })));
    return *prevented;
}

Dialog VPopDialogLogic::AskFor(const Run& run, PopRow row) {
    if (isPrevented()) {
        Log::Info("pop dialog prevented");
        return nullptr;
    }
    Log::Info("pop dialog {0} {1}, {2}", NameOf(run.condition), row->EventName, run.index);
    struct Question {
        bool isOpen = true;  // a late answer would make the run go on twice
        bool isHeard = false;
        Dialog answer;
    };
    auto question = std::make_shared<Question>();
    auto trigger = loose([question](Dialog dialog) {
        question->isHeard = true;
        if (question->isOpen && !question->answer) question->answer = dialog;
    });
    Send(PopDialogEvents::TryPopDialog::Create(run.condition, row->Event, run.index, trigger));
    question->isOpen = false;
    if (_isGameComplete && !question->isHeard && !ParseEnum<VPopEvent>(row->EventName, AnyCase))
        Log::Error("pop_dialog: no feature offers {0}", row->EventName);
    return question->answer;
}

// When the dialog has closed, and its owner lets the queue go on.
static void afterClosing(const Dialog& dialog, Callback<> next) {
    VGameDialogBase* closed = dialog.get();  // no Ref reaches it by then, but its own signal does
    dialog->ClosedEvent += loose([closed, next]() mutable {
        auto goOn = std::exchange(next, nullptr);  // so that its owner has the only copy, and may drop it
        if (auto hold = std::exchange(closed->getDelayTimePopCallBack, nullptr))
            hold(std::move(goOn));
        else
            goOn();
    });
}

void VPopDialogLogic::WaitFor(const Dialog& dialog, Run run, PopRow row) {
    const PopCondition condition = run.condition;
    if (!std::exchange(run.hasPopped, true)) {
        ++_showingRuns;
        run.showing = Hold([] { --_showingRuns; });
    }
    if (EatType{row->Eat} != EatType::NoEat) --_windowsLeft;
    const int shown = ++_curTryPopCounts[condition];
    Log::Info("pop dialog add Count {0} {1}, {2} {3}", dialog->object->name, NameOf(condition), row->EventName, shown);
    const bool isEat = EatType{row->Eat} == EatType::Eat, isMaxCount = shown >= Try_Pop_Dialog_Max_Count;
    if (isEat || isMaxCount) {
        Log::Info("pop dialog end isEat:{0} isMaxCount:{1}", isEat, isMaxCount);
        AfterDisappearing(dialog, own([this, run] {
            run.showing.End();
            LeaveRun(run.condition);
        }));
        afterClosing(dialog, [] {});
        return run.onEnd();
    }
    ++run.index;
    // Who leads the player elsewhere may drop the callback in place of calling it: the run ends there.
    auto goOn = own([this, run](bool isCalled) { isCalled ? PopDialogs(run) : EndRunThatLedAway(run); });
    auto next = Shared<Owed<bool>>::Make(std::move(goOn), false);
    afterClosing(dialog, loose([next] { (*next)(true); }));
}

void VPopDialogLogic::EndRun(const Run& run) {
    if (!VUIManager::Instance()) return;  // the game is ending, and takes its dialogs with it
    run.onEnd();
    run.showing.End();
    LeaveRun(run.condition);
}

void VPopDialogLogic::LeaveRun(PopCondition condition) {
    int& running = _popEnterCnt[condition];
    running = std::max(running - 1, 0);
    if (running == 0) PopQueueEnd(condition);
}

void VPopDialogLogic::PopQueueEnd(PopCondition condition) {
    if (_popEvents[condition].empty()) return;
    Send(PopDialogEvents::PopDialogsFinish::Create(condition));
}

// ---- buttons that count up after a level hold the queue with an empty dialog ----
Dialog VPopDialogLogic::HoldForAfterLevelAnimations() {
    if (Dialog earlier = std::exchange(_afterLevelAnimationMask, nullptr)) earlier->OnClose();
    Send(PopDialogEvents::AfterLevelAnimation::Create(own([this] { RetainAfterLevelAnimation(); }),
                                                      own([this] { ReleaseAfterLevelAnimation(); })));
    return _afterLevelAnimationMask;
}

void VPopDialogLogic::RetainAfterLevelAnimation() {
    if (++_afterLevelAnimationHolderCount > 0 && !_afterLevelAnimationMask)
        _afterLevelAnimationMask = VUIManager::PushDialog<VCommonEmptyDialog>("Common_Empty_Dialog");
}

void VPopDialogLogic::ReleaseAfterLevelAnimation() {
    if (--_afterLevelAnimationHolderCount > 0) return;
    _afterLevelAnimationHolderCount = 0;
    if (Dialog mask = std::exchange(_afterLevelAnimationMask, nullptr)) mask->OnClose();
}
