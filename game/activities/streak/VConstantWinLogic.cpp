#include "game/activities/streak/VConstantWinLogic.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/streak/VGameConstantWinBaseDialog.h"
#include "game/activities/streak/VMainConstantWinBottomDialog.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"

LOGIC(VConstantWinLogic, 460);

using Helper = VConstantWinHelper;

namespace {
constexpr int OPENED = -1, CLOSED = -2;  // what analytics are told in place of a level

VUserConstantWinData& streak() { return Helper::Data(); }
bool isAfterLevel(VPopCondition occasion) {
    return occasion == VPopCondition::m3_pass || occasion == VPopCondition::m3_fail;
}

void noteAsShown(bool success, int level) {
    if (success)
        streak().SetAnimationsPlayed(level);
    else
        streak().clearWin = false;
}

void tellPlayButton(bool success, int level) {
    if (success)
        Send(GameEvents::PlayConstantWinTip::Create(level));
    else
        Send(GameEvents::HideConstantWinTip::Create(level));
}
}  // namespace

void VConstantWinLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<VConstantWinLogic>(this));
    CheckConstantAnimation();
    DefineProperty<ConstantWinProp::State>([] {
        const int remaining = streak().IsOpen() ? Helper::GetEndCountdown()
                                                : VActivityHelper::GetActivityStartCountdown(Helper::activityTag);
        return ConstantWinProp::State::Create(streak().state(), remaining);
    });
    DefineProperty<ConstantWinProp::ConstantWinCount>(
        [] { return ConstantWinProp::ConstantWinCount::Create(streak().constantWinCount()); });
    FollowEvent(this, ActivityTag(), [this](const EventNow& now) { Follow(now); });
    OfferPopDialog(this, VPopEvent::constant_win, [this] { return PopConstantWin(); });
    OfferPopDialog(this, VPopEvent::constant_win_animation, [this](VPopCondition occasion) {
        return PopConstantWinAnimation(occasion == VPopCondition::m3_pass);
    });
}

bool VConstantWinLogic::IsEventRunning() const { return streak().IsOpen(); }

int VConstantWinLogic::CurrentEventId() const {
    auto event = EventNow::Of(ActivityTag()).RunningRow();
    return event ? event->Id : -1;
}

// ---- periods ----

void VConstantWinLogic::Follow(const EventNow& now) {
    if (!_isConverting && TryConvertNewbieConstantWin()) return;
    switch (now.StepFrom(streak().IsOpen(), streak().id())) {
        case PeriodStep::None: return;
        case PeriodStep::OpenNew: return OpenNewConstantWin(now, true);
        case PeriodStep::Reopen: return OpenNewConstantWin(now, false);
        case PeriodStep::Close: return CloseConstantWin();
    }
}

void VConstantWinLogic::OpenNewConstantWin(const EventNow& now, bool isNew) {
    const bool isBeginner = !now.row;  // events of new players have no row among the timed ones
    const bool isTooShort = !isBeginner && VActivityHelper::GetActivityEndCountdown(ActivityTag()) <
                                               VGameRuntime::GameConfig()->ConstantWinMinTime;
    if (isNew && streak().IsOpen()) CloseConstantWin();
    if (isNew && isTooShort) return Log::Info("constant win cannot open because it is closed in less than one hour.");
    Log::Info("VConstantWinLogic OpenNewConstantWin id:{0} isNew:{1} isBeginner:{2}", now.uniqueId, isNew, isBeginner);
    streak().OpenConstantWin(now.uniqueId, isNew && !_isConverting, Helper::GetConstantWinType(now.parameter),
                             isBeginner);
    Notify();
    Send(GameEvents::EventOpen::Create(ActivityTag()));
    Preferences.SetString(Helper::LastConstantWinIdPrefKey, Helper::IdOfEvent());
    Helper::Report(0, OPENED, Helper::IdOfEvent());
}

void VConstantWinLogic::CloseConstantWin() {
    streak().CloseConstantWin();
    Notify();
    Helper::Report(-(streak().Level() + 1), CLOSED, Preferences.GetString(Helper::LastConstantWinIdPrefKey));
}

// A streak from before the events of new players goes on as one of them, or lets the next one begin.
bool VConstantWinLogic::TryConvertNewbieConstantWin() {
    if (VBeginnerEventHelper::BeginnerEventsFinished()) return false;
    auto event = First(VTableManager::GetBeginnerEvent().entries, [](auto row) {
        return row->EventParam[0] == Helper::activityTag && row->EventParam[1] == "common";
    });
    if (!event) return false;
    if (!Helper::IsNewbieConstantWinFinished()) {
        if (streak().winType() != VConstantWinType::NEWBIE) return false;
        Convert(event);
        return true;
    }
    if (VBeginnerEventHelper::GetBeginnerEventState(event->Id) != VActivityState::NotYetCome) return false;
    Log::Info("<ConstantWin> The Player Has Finished the Newbie ConstantWin!");
    Send(BeginnerEvent::CloseBeginnerEventUntil::Create(event->Id));
    if (auto next = VGameTableTools::FindAfterBeginnerEvent(event->Id)) {
        Send(BeginnerEvent::ManuallyOpenCurrentBeginnerEvent::Create(next->Id));
        Send<BeginnerEvent::ForceCurrentBeginnerEventDialog>();
    }
    return true;
}

void VConstantWinLogic::Convert(Row<VTableBeginnerEvent::Entry> event) {
    const int remain =
        streak().openTimeForNewUser() + VGameRuntime::GameConfig()->ConstantWinNewerTime - StableTime::Now();
    const int lasting = (remain > VTimeUtils::One_Day_Second ? 2 : 1) * VTimeUtils::One_Day_Second;
    Log::Info(
        "<ConstantWin> Open Constant Win: {0}, Old Event Remained {1} Seconds, So the New Event Lasts {2} Seconds!",
        event->Id, remain, lasting);
    CloseConstantWin();
    _isConverting = true;
    Send(BeginnerEvent::CloseBeginnerEventUntil::Create(event->PreEvent));
    Send(BeginnerEvent::ManuallyOpenCurrentBeginnerEvent::Create(event->Id));
    Send(BeginnerEvent::SetCurrentBeginnerEventRemainTime::Create(lasting));
    _isConverting = false;
    if (streak().IsOpen()) streak().BelongTo(EventNow::Of(ActivityTag()).uniqueId);  // the time has moved its start
    Send<BeginnerEvent::ForceCurrentBeginnerEventDialog>();
}

void VConstantWinLogic::Notify() {
    NotifyProperty<ConstantWinProp::State>();
    NotifyProperty<ConstantWinProp::ConstantWinCount>();
}

void VConstantWinLogic::On(GameEvents::PopNewFeature& e) {
    if (e.newFeatureId == ActivityTag()) Follow(EventNow::Of(ActivityTag()));
}

void VConstantWinLogic::On(GameEvents::CheckConstantWinActive& e) {
    const EventNow now = EventNow::Of(ActivityTag());
    e.callback(now.runs && now.isOnline);
}

// ---- a level that was left by ending the app ----

void VConstantWinLogic::On(GameEvents::CurrentlyEnterHome&) {
    if (_changeWaits) CheckConstantAnimation();
    CheckLastFailed();
}

// Nothing waits for the login: the level that is being played then is not lost.
void VConstantWinLogic::CheckLastFailed() {
    if (!streak().IsOpen() || !streak().HasLevelBegun() || VMatch3::VEraseManager::IsInM3()) return;
    const int before = streak().Level();
    streak().ClearComboWin();
    streak().clearWin = false;
    VUserData::Current()->m3UserData->ClearComboWin();
    NotifyProperty<ConstantWinProp::ConstantWinCount>();
    Helper::ReportLevelChange(before);
}

// ---- what is shown at home ----

void VConstantWinLogic::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id != ActivityTag()) return;
    if (Helper::ShowConstantWinDetailDialog()) streak().isNew = false;
}

Ref<VGameDialogBase> VConstantWinLogic::PopConstantWin() {
    const bool explainsItself = streak().isBeginner();  // with the events of new players
    if (VMatch3::VEraseManager::IsInM3() || !streak().IsOpen() || explainsItself || !streak().isNew) return nullptr;
    if (!Helper::HasItsDialogs()) return nullptr;
    streak().isNew = false;
    return Helper::ShowConstantWinDetailDialog();
}

// What he has reached already is not shown once more.
void VConstantWinLogic::CheckConstantAnimation() {
    for (int level = 0; level <= streak().Level(); ++level) streak().SetAnimationsPlayed(level);
}

bool VConstantWinLogic::IsAnimationDue(bool success) {
    const int index = Helper::GetConstantWinAnimationIndex(success);
    if (!streak().IsOpen() || VMatch3::VEraseManager::IsInM3() || index < 0) return false;
    return success ? !streak().IsAnimationPlayed(index) : streak().clearWin;
}

Ref<VGameDialogBase> VConstantWinLogic::PopConstantWinAnimation(bool success) {
    if (!IsAnimationDue(success) || !Helper::HasItsDialogs()) return nullptr;
    _changeWaits = false;
    const int index = Helper::GetConstantWinAnimationIndex(success);
    noteAsShown(success, index);
    if (!success && Helper::IsReducing(streak().winType())) return nullptr;  // its flag has dropped at once
    auto dialog = Helper::ShowConstantWinBottomDialog();
    dialog->ClosedEvent += loose([success, index] { tellPlayButton(success, index); });
    dialog.as<VMainConstantWinBottomDialog>()->Init(success, index);
    return dialog;
}

void VConstantWinLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    if (e.isEnter && isAfterLevel(e.condition)) _changeWaits = IsAnimationDue(e.condition == VPopCondition::m3_pass);
}

// When the queue has ended before the dialog could open, only the flags on the play button show the change.
void VConstantWinLogic::On(PopDialogEvents::PopDialogsFinish& e) {
    if (!isAfterLevel(e.condition) || !std::exchange(_changeWaits, false)) return;
    const bool success = e.condition == VPopCondition::m3_pass;
    const int index = Helper::GetConstantWinAnimationIndex(success);
    if (index < 0) return;
    noteAsShown(success, index);
    tellPlayButton(success, index);
}

void VConstantWinLogic::On(GameEvents::ShowInGameConstantWin& e) {
    if (e.GameMode != VMatch3::VGameMode::PALACE) e.Callback(Helper::ShowInGameConstantWinDialog());
}
