#include "game/festival/VFestivalLogic.h"

#include <ranges>

#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

LOGIC(VFestivalLogic, 440);

using State = VFestivalState;
using GameEvents::FestivalStateUpdated;

void VFestivalLogic::registerEvents() {
    InitFestivalInfo();
    _runningState = State::NotYetCome;  // the first tick tells everybody
    Repeat(1, [this] { UpdatePerSec(); });
    offerPopUps();
    Listen(VResourceManagerEx::ResourceUpdateChange, [this](auto task, auto&&) { reloadDownloaded(task); });
}

// ---- what runs right now ----
static GameDate noticeTime(VFestivalHelper::Festival festival) {
    return VFestivalHelper::StartOf(festival).AddSeconds(-festival->PreNoticeHours * 3600.0);
}

// Notes a festival for the time before the next login.
static void rememberForNextStart(VFestivalHelper::Festival festival) {
    using Helper = VFestivalHelper;
    Preferences.SetString(Helper::CURRENT_FESTIVAL_KEY, festival->PlatformId);
    Preferences.SetInt(Helper::CURRENT_FESTIVAL_LVL_KEY, festival->Level);
    Preferences.SetInt(Helper::CURRENT_FESTIVAL_IS_SPECIAL_LOADING, festival->IsSpecialLoading);
    Preferences.SetInt(Helper::CURRENT_FESTIVAL_IS_SPECIAL_TARGET, festival->IsSpecialTarget);
    Preferences.SetInt(Helper::CURRENT_FESTIVAL_END_TIME, Helper::EndOf(festival).Stamp());
    Preferences.SetInt(Helper::CURRENT_FESTIVAL_BEGIN_TIME, Helper::StartOf(festival).Stamp());
    Preferences.SetInt(Helper::CURRENT_FESTIVAL_NOTICE_TIME, noticeTime(festival).Stamp());
}

static bool isInOvertime() {
    return VFestivalHelper::FestivalOverTimePackCountdown() > 0 || VFestivalHelper::IsDuringFestivalOvertime();
}

namespace {
struct Standing {
    State state = State::NotYetCome;
    std::string festivalId{};  // empty: the state is about none
};
}  // namespace

// The last festival of the table that runs or has just ended.
static VFestivalHelper::Festival latestBegun() {
    const GameDate now = VFestivalHelper::Now();
    for (auto festival : HouseQueries::GetFestivals() | std::views::reverse) {
        const GameDate start = VFestivalHelper::StartOf(festival), end = VFestivalHelper::EndOf(festival);
        const bool mayRun = VGameRuntime::HasLoggedIn() || !VFestivalHelper::IsMarkedAsOver(festival->PlatformId);
        if (start <= now && now < end && mayRun) return festival;
        if (end <= now && now < end.AddDays(festival->OvertimeDays)) return festival;
    }
    return nullptr;
}

static Standing whatRuns() {
    auto latest = latestBegun();
    if (!latest) return {};
    if (VFestivalHelper::EndOf(latest) <= VFestivalHelper::Now()) return {State::Overtime};
    return {VGameRuntime::HasLoggedIn() ? State::Running : State::LocalRunning, latest->PlatformId};
}

// Goes backwards, since what is noted last stays: the festival that runs, else the next one that is announced.
static void rememberNearest() {
    const GameDate now = VFestivalHelper::Now();
    auto latest = latestBegun();
    for (auto festival : HouseQueries::GetFestivals() | std::views::reverse) {
        if (noticeTime(festival) <= now && now < VFestivalHelper::EndOf(festival)) rememberForNextStart(festival);
        if (festival == latest) return;
    }
}

// Only asked while no festival runs.
static Standing whatIsLeftOrComes(State state, bool isOnline) {
    if (VFestivalHelper::IsDuringFestivalOvertime()) state = State::Overtime;
    const std::string next = VFestivalHelper::GetRecentFestivalIdThatNeedResource();
    if (VFestivalHelper::GetFestivalStartCountDown(next) > 0)
        return {isOnline ? State::PreNotice : State::LocalPreNotice, next};
    return {state, state == State::Overtime ? VFestivalHelper::LatestFestival() : ""};
}

void VFestivalLogic::InitFestivalInfo() {
    const bool isOnline = VGameRuntime::HasLoggedIn();
    VFestivalHelper::ClearLatestFestivalOldData();  // the device's date may have named another one
    VFestivalHelper::SetRunningFestival("");
    if (isOnline) rememberNearest();
    Standing standing = whatRuns();
    if (standing.festivalId.empty()) {
        standing = whatIsLeftOrComes(standing.state, isOnline);
    } else {
        VFestivalHelper::SetRunningFestival(standing.festivalId);
        standing.festivalId = VFestivalHelper::CurrentRunningFestival();  // or that whose pass he has
    }
    _runningState = standing.state;
    Send(FestivalStateUpdated::Create(standing.festivalId, _runningState));
    if (isOnline) VFestivalHelper::NoteInitedWhenLogin();
}

void VFestivalLogic::RefreshExpiredFestivalInfos() {
    if (!VGameRuntime::HasLoggedIn()) return;
    for (auto festival : HouseQueries::GetFestivals()) {
        const std::string key = VFestivalHelper::GetFestivalExpiredKey(festival->PlatformId);
        const int isOver = VFestivalHelper::IsFestivalExpired(festival->PlatformId) ? 1 : 0;
        if (Preferences.GetInt(key) != isOver) Preferences.SetInt(key, isOver);  // its end may have been put off
    }
}

// The next one, or the last one again when its end was put off. Who has bought its pass is still there.
static bool hasAnotherBegun() { return !VFestivalHelper::IsDuringFestivalOvertime() && !whatRuns().festivalId.empty(); }

// ---- once a second ----
void VFestivalLogic::UpdatePerSec() {
    switch (_runningState) {
        case State::NotYetCome: return lookForNext();
        case State::PreNotice:
        case State::LocalPreNotice: return startWhenDue();
        case State::Running:
        case State::LocalRunning:
            if (VFestivalHelper::CurrentRunningFestivalLeftSecs() <= 0)
                endRunning(VFestivalHelper::CurrentRunningFestival());
            return;
        case State::Overtime:
            if (!isInOvertime() || hasAnotherBegun()) endOvertime();
    }
}

void VFestivalLogic::lookForNext() {
    std::string id = VFestivalHelper::GetRecentFestivalIdThatNeedResource();
    if (id.empty()) id = VFestivalHelper::GetFestivalIdRunningNeedResource();
    if (id.empty()) return;
    InitFestivalInfo();
    Send(FestivalStateUpdated::Create(id, _runningState));  // InitFestivalInfo may have named none
}

void VFestivalLogic::startWhenDue() {
    if (VFestivalHelper::GetCurFestivalStartCountDown() > 0) return;
    InitFestivalInfo();
    const std::string started = VFestivalHelper::CurrentRunningFestival();
    if (started.empty()) return;
    Send(FestivalStateUpdated::Create(started, _runningState));  // once more, before its start is told
    if (_runningState == State::Running || _runningState == State::LocalRunning)
        Send(GameEvents::FestivalStart::Create(started));
}

void VFestivalLogic::endRunning(const std::string& festivalId) {
    auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
    VFestivalHelper::SetRunningFestival("");
    if (festival && festival->OvertimeIapHours > 0) {
        _runningState = State::Overtime;
        VFestivalHelper::ClearLatestFestivalOldData();
    } else {
        _runningState = State::NotYetCome;
        RefreshExpiredFestivalInfos();
    }
    Send(FestivalStateUpdated::Create(festivalId, _runningState));
    Send(GameEvents::FestivalEnd::Create(festivalId));
}

// Dialogs close when their festival's end is told, so who had its pass hears which one it was.
void VFestivalLogic::endOvertime() {
    auto player = VUserData::Current();
    const bool hadPass =
        player && player->festivalData->OvertimePackExpireTimeDt() > VFestivalHelper::LatestFestivalEndTime();
    const std::string ended = hadPass ? VFestivalHelper::LatestFestival() : "";
    _runningState = State::NotYetCome;
    RefreshExpiredFestivalInfos();
    Send(FestivalStateUpdated::Create(ended, _runningState));
    Send(GameEvents::FestivalEnd::Create(ended));
}

void VFestivalLogic::On(UserDataProps::Level& e) {
    if (_runningState != State::Running && _runningState != State::LocalRunning) return;
    auto festival = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
    if (festival && festival->Level == e.level) Send(FestivalStateUpdated::Create(festival->PlatformId, _runningState));
}

// Who buys the pass goes on in the same festival: its second room may open on this.
void VFestivalLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    auto latest = VTableManager::GetFestivalByID(VFestivalHelper::LatestFestivalId());
    if (latest && e.id == latest->OvertimeIapId && VFestivalHelper::IsDuringFestivalOvertime())
        Send(FestivalStateUpdated::Create(latest->PlatformId, State::Overtime));
}
