#include "game/activities/EventNow.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

namespace {
using Activities = VActivityHelper;

// For up to a second the calendar keeps a period that is over: after days away, or when the next one takes its turn.
bool isOver(Activities::EventRow row) {
    return VGameRuntime::HasLoggedIn() && Activities::FollowsCalendar(row) &&
           Activities::GetActivityIdEndCountdown(row->Id, true) <= 0;
}

bool runsNow(Activities::EventRow row) {
    return IsRunningState(Activities::GetActivityStateForId(row->Id)) && !isOver(row);
}

Activities::EventRow rowThatCounts(const std::string& tag) {
    Activities::EventRow announced;
    for (auto row : VTableManager::GetEvent().entries) {
        if (row->EventParam[0] != tag) continue;
        if (runsNow(row)) return row;
        if (!announced && Activities::IsActivityPreNoticing(row->Id)) announced = row;
    }
    return announced;
}

EventBundle bundleOf(Activities::EventRow row) {
    if (!VEventHelper::LacksBundle(row)) return EventBundle::Ready;
    const bool isMissing =
        VResourceManagerEx::diffInited && !VEventHelper::IsOtaDownloadedOrReady(row->OtaBundle, false);
    return isMissing ? EventBundle::Missing : EventBundle::Awaited;
}
}  // namespace

EventNow EventNow::Of(const std::string& tag) {
    EventNow now;
    now.isOnline = VGameRuntime::HasLoggedIn();
    now.isCertain = VEventHelper::IsActivityAndCalenderInit();
    if (auto beginner = VBeginnerEventHelper::CurrentRunningEvent(); beginner && beginner->EventParam[0] == tag) {
        now.beginnerEventId = beginner->Id;
        now.parameter = beginner->EventParam[1];
        now.uniqueId = VBeginnerEventHelper::GetEventUniqueId(beginner->Id);
        now.isKnown = now.runs = now.isOnline = now.isUnlocked = true;  // it needs no server
        now.bundle = EventBundle::Ready;
        return now;
    }
    now.isKnown = !Activities::StateDict.Empty();
    now.row = rowThatCounts(tag);
    if (!now.row) return now;
    now.parameter = now.row->EventParam[1];
    now.runs = runsNow(now.row);
    if (now.runs) {
        const GameDate today = Activities::GetActivityNormalRefreshTime(now.row->Id);
        now.uniqueId = Activities::TimeStampOf(Activities::GetNextStartDate(now.row->Id, today));
    }
    now.isUnlocked = Activities::IsActivityIdUnlock(now.row->Id);
    now.bundle = bundleOf(now.row);
    return now;
}

VActivityState EventNow::State() const {
    if (runs) return isOnline ? VActivityState::Running : VActivityState::LocalRunning;
    if (IsAnnounced()) return isOnline ? VActivityState::PreNotice : VActivityState::LocalPreNotice;
    return VActivityState::NotYetCome;
}

PeriodStep EventNow::StepFrom(bool isOpen, int id) const {
    if (!isKnown) return PeriodStep::None;
    const bool isSame = runs && id == uniqueId;
    const bool mayBegin = runs && isOnline && isUnlocked;
    const bool canGoOn = (isSame || mayBegin) && bundle != EventBundle::Missing;
    if (!canGoOn) return isOpen ? PeriodStep::Close : PeriodStep::None;
    const bool isAsItShould = isOpen && isSame;
    if (isAsItShould || !isUnlocked || !CanShow()) return PeriodStep::None;
    return isSame ? PeriodStep::Reopen : PeriodStep::OpenNew;
}

void FollowEvent(VelSDK::VBehaviourBase* owner, const std::string& tag, Function<void(const EventNow&)> follow) {
    auto look = [tag, follow] { follow(EventNow::Of(tag)); };
    auto lookAlways = [look](auto&) { look(); };
    auto bus = owner->GetEventComp();
    const Ref<Component> life(owner);
    bus->Listen<GameEvents::ActivityStateUpdated>([tag, look](auto& e) {
        if (e.activityTag == tag || e.beginnerEventId > 0) look();
    })->EndsWith(life);
    bus->Listen<GameEvents::ActivityBundleLoaded>([tag, look](auto& e) {
        if (e.activityTag == tag) look();
    })->EndsWith(life);
    bus->Listen<GameEvents::LoginFinished>(lookAlways)->EndsWith(life);
    // A weekly event goes from one period into the next without a change of its state.
    bus->Listen<GameEvents::NormalDayRefresh>(lookAlways)->EndsWith(life);
    // Only from then on a bundle can count as missing.
    bus->Listen<GameEvents::ResourceManagerExInitForceDiffed>(lookAlways)->EndsWith(life);
    look();
}
