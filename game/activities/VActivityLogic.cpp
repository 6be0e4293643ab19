#include "game/activities/VActivityLogic.h"

#include "game/activities/VCalenderData.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceRules.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/EventStories.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/queries/Search.h"

LOGIC(VActivityLogic, 480);

namespace {
using ActivityRow = VActivityHelper::EventRow;
constexpr int NO_BEGINNER_EVENT = -1;

VActivityState runningByLogin() {
    return VGameRuntime::HasLoggedIn() ? VActivityState::Running : VActivityState::LocalRunning;
}

bool calendarRuns(ActivityRow row) { return VUserData::Current()->calenderData->IsEventRunning(row->Id, false); }

// A new player's event runs without the login too.
VActivityState stateByCalendar(ActivityRow row, GameDate now) {
    if (calendarRuns(row))
        return VActivityHelper::TypeOf(row) == VActivityType::Beginner ? VActivityState::Running : runningByLogin();
    if (!VActivityHelper::AnnouncedStart(row, now)) return VActivityState::NotYetCome;
    return VGameRuntime::HasLoggedIn() ? VActivityState::PreNotice : VActivityState::LocalPreNotice;
}

VActivityState stateBySchedule(ActivityRow row) {
    const GameDate now = VActivityHelper::GetActivityNormalRefreshTime(row->Id);
    if (VActivityHelper::FollowsCalendar(row)) return stateByCalendar(row, now);
    const GameDate start = VActivityHelper::GetCurrentStartDate(row->Id, now);
    const GameDate end = VActivityHelper::GetCurrentEndDate(row->Id, now);
    auto recurring = [&](bool wraps) {
        const bool runs = wraps ? now < end || start < now : start <= now && now <= end;
        return runs ? runningByLogin() : VActivityState::NotYetCome;
    };
    switch (VActivityHelper::TypeOf(row)) {
        case VActivityType::OneOff:
            if (now < start) return VActivityState::NotYetCome;
            return now <= end ? runningByLogin() : VActivityState::Expired;
        case VActivityType::Weekly:
        case VActivityType::Monthly: return recurring(row->EndDay <= row->StartDay);
        case VActivityType::Yearly:
            return recurring(std::pair(row->EndMonth, row->EndDay) <= std::pair(row->StartMonth, row->StartDay));
        default: return VActivityState::NotExist;
    }
}

bool isHeldBack(ActivityRow row) {
    const bool isOfCalendar = VActivityHelper::TypeOf(row) == VActivityType::Calender;
    if (row->BeginnerCoexist != 1) {
        if (!VBeginnerEventHelper::BeginnerEventsFinished() || !VNewBeginnerEventHelper::IsFinished()) return true;
        const std::string tag = VActivityHelper::TagOf(row);
        // Either pause counts: nobody has had both kinds of beginners' events.
        if (isOfCalendar &&
            (VBeginnerEventHelper::IsInBeginnerEventCd(tag) || VNewBeginnerEventHelper::IsCooldown(tag)))
            return true;
    }
    return isOfCalendar && !PalaceRules::CheckEventCanOpen(row);
}

void tellState(ActivityRow row) {
    const VActivityState state = VActivityHelper::GetActivityStateForId(row->Id);
    Send(GameEvents::ActivityStateUpdated::Create(VActivityHelper::TagOf(row), state, row->Id, NO_BEGINNER_EVENT));
}

void tellBundleLoaded(ActivityRow row) {
    Send(GameEvents::ActivityBundleLoaded::Create(row->Id, VActivityHelper::TagOf(row), row->OtaBundle));
}

// After LocalPreNotice no start is told: without the server nothing begins, and at the login features look for
// themselves.
struct StateChange {
    ActivityRow row;
    VActivityState from, to;

    bool IsEnd() const { return IsRunningState(from) && !IsRunningState(to) && to != VActivityState::NotExist; }
    bool IsStart() const {
        return (from == VActivityState::NotYetCome || from == VActivityState::PreNotice) && IsRunningState(to);
    }
    bool IsNotice() const { return from == VActivityState::NotYetCome && IsPreNoticeState(to); }

    void Announce() const {
        if (!IsEnd() && !IsStart() && !IsNotice()) return;
        const std::string tag = VActivityHelper::TagOf(row);
        Log::Info("<Activity> Activity {0} - {1}, State from {2} to {3}.", row->Id, tag, NameOf(from), NameOf(to));
        tellState(row);
        if (IsEnd()) Send(GameEvents::ActivityEnd::Create(tag, row->Id, NO_BEGINNER_EVENT));
        if (IsStart()) Send(GameEvents::ActivityStart::Create(tag, row->Id, NO_BEGINNER_EVENT));
        if (IsNotice()) Send<GameEvents::ActivityPreNoticing>();
    }
};

Rows<VTableEvent> runningRows() {
    return Where(VTableManager::GetEvent().entries,
                 [](auto row) { return VActivityHelper::IsActivityRunning(row->Id); });
}
}  // namespace

void VActivityLogic::registerEvents() {
    InitActivityData();
    Repeat(1, [] { UpdateEverySecond(); });
    Listen<UserDataProps::Level>([](auto& e) { OnLevel(e.level); });
    VActivityHelper::_isInitialized = true;
}

VActivityState VActivityLogic::checkActivityState(Row<VTableEvent::Entry> row, bool includeNotWork) {
    if (isHeldBack(row)) return VActivityState::NotYetCome;
    if (row->IsWork == 0 && !includeNotWork) return calendarRuns(row) ? runningByLogin() : VActivityState::Expired;
    return stateBySchedule(row);
}

void VActivityLogic::InitActivityData() {
    Log::Info("InitActivityData");
    VActivityHelper::StateDict.Clear();
    VActivityHelper::BundleDict.Clear();
    for (auto row : VTableManager::GetEvent().entries) {
        VActivityHelper::StateDict[row->Id] = checkActivityState(row);
        if (!GameUtils::IsConfigStringNull(row->OtaBundle))
            VActivityHelper::BundleDict[row->Id] =
                VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(row->OtaBundle));
    }
    for (auto row : VTableManager::GetEvent().entries) {
        if (IsKnownAsLoaded(row)) tellBundleLoaded(row);
        tellState(row);
    }
}

bool VActivityLogic::IsKnownAsLoaded(ActivityRow row) {
    return IsThere(VActivityHelper::BundleDict.Get(row->Id, VResourceStatus::None), true);
}

void VActivityLogic::FollowBundle(ActivityRow row) {
    const VActivityState state = VActivityHelper::GetActivityStateForId(row->Id);
    const bool isWanted = IsRunningState(state) || IsPreNoticeState(state) ||
                          VActivityHelper::ManuallyLoadBundle.Contains(row->OtaBundle);
    if (!isWanted || IsKnownAsLoaded(row)) return;
    const VResourceStatus status = VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(row->OtaBundle));
    if (status == VResourceStatus::BundleUnuse) VResourceManagerEx::LoadBundle(VAssetBundleName(row->OtaBundle));
    if (status != VResourceStatus::BundleReady) return;
    VActivityHelper::BundleDict[row->Id] = status;
    tellBundleLoaded(row);
}

// All states are stored before anybody hears of one: where a row follows another, listeners never see both running.
void VActivityLogic::UpdateEverySecond() {
    List<StateChange> changes;
    for (auto& [id, state] : VActivityHelper::StateDict) {
        auto row = VTableManager::GetEventByID(id);
        if (!row) continue;
        const VActivityState before = std::exchange(state, checkActivityState(row));
        if (before != state) changes.push_back({row, before, state});
    }
    for (auto row : VTableManager::GetEvent().entries) FollowBundle(row);
    std::ranges::stable_partition(changes, &StateChange::IsEnd);
    for (const StateChange& change : changes) change.Announce();
}

// Another save has other periods. For another player all states were forgotten, and are told anew.
void VActivityLogic::On(GameEvents::UserDataLoaded&) {
    if (VActivityHelper::StateDict.Empty())
        InitActivityData();
    else
        UpdateEverySecond();
}

void VActivityLogic::OnLevel(int level) {
    for (auto row : runningRows())
        if (row->Level == level &&
            (row->RoomId <= 0 || VUserData::Current()->ownedHouses->getUnlockedRoom(row->RoomId)))
            tellState(row);
}

void VActivityLogic::On(GameEvents::NewRoomUnlocked& e) {
    for (auto row : runningRows())
        if (row->Level <= VUserData::Current()->GetLevel() && row->RoomId == e.roomData->id()) tellState(row);
}

void VActivityLogic::On(GameEvents::ActivityLoadBundleManually& e) {
    if (!VActivityHelper::ManuallyLoadBundle.Contains(e.bundleName))
        VActivityHelper::ManuallyLoadBundle.push_back(e.bundleName);
    Send<GameEvents::RefreshActivityBundleManually>();
}

void VActivityLogic::On(GameEvents::ActivityStoryTriggerEventEnd& e) {
    auto story = VTableManager::GetStoryByID(e.storyId);
    if (!story || KindOf(story) != VStoryTriggerType::Event) return;
    if (auto row = VTableManager::GetEventByID(EventIdOf(story)))
        Send(EventBase::RefreshEventState::Create(VActivityHelper::TagOf(row)));
}

void VActivityLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    if (!IsTimeToTellAnew(e)) return;
    for (auto row : runningRows()) VActivityHelper::CheckActivityResetStartStory(row->Id);
    VEventHelper::CheckActivityResetStorys();
}

void VActivityLogic::On(GameEvents::HookCheckStoryPushEventDialog& e) {
    e.callBack(VEventHelper::CheckStoryTriggerPushDialog(e.storyId));
}
