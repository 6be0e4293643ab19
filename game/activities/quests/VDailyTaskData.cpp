#include "game/activities/quests/VDailyTaskData.h"

#include "engine/data/Codec.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/playerdata/SetAside.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"

namespace {
constexpr int POINTS_OF_A_FULL_DAY = 100;

int targetOfQuest(int taskId) { return VTableManager::GetDailyQuestByID(taskId)->Param; }

bool staysInThisGameDay(int seconds) {
    const GameDate now = GameDate::Now();
    return now.AddSeconds(seconds).Date() == now.Date();
}

LocalDate mondayOf(LocalDate date) { return date.Date().AddDays(-VTimeUtils::GetDayFromMonday(date.DayOfWeek())); }
}  // namespace

VDailyTaskData::VDailyTaskData(Ref<VUserData> userData) : SaveRecord(userData) {}

bool VDailyTaskData::isDailyTaskAvailable() const {
    return _userData->GetLevel() >= VGameTableTools::DailyTaskOpenLevel();
}

// ---- the turn of the day ----

LocalDate VDailyTaskData::NextLocalDailyRefreshDate() { return LocalDate::Now().Date().AddDays(1); }

LocalDate VDailyTaskData::NextLocalWeeklyRefreshDate() { return mondayOf(LocalDate::Now()).AddDays(7); }

LocalDate VDailyTaskData::Day() const {
    return _date > 0 ? LocalDate(VTimeUtils::TimeIntToDate(_date)) : LocalDate::Of(_lastTimeRefreshDailyTask).Date();
}

bool VDailyTaskData::IsDayOver() const { return Day() != LocalDate::Now().Date(); }

bool VDailyTaskData::IsWeekOver() const { return Day() < mondayOf(LocalDate::Now()); }

// What this week has brought is gathered from its days that were set aside: the phone's date may have been in another
// week since.
bool VDailyTaskData::CheckTaskRefresh() {
    if (!IsDayOver()) return false;
    const bool isWeekOver = IsWeekOver();
    const bool isBack = SetAside::Change(*this, _earlierDays, &VDailyTaskData::Day);
    const List<VDailyTaskData> sameWeek = EarlierDaysOfThisWeek();
    if (!isBack) RefreshDailyTask(isWeekOver || !sameWeek.empty());
    for (const VDailyTaskData& day : sameWeek) KeepWhatTheWeekHasBrought(day);
    NotifyDataChange();
    return true;
}

List<VDailyTaskData> VDailyTaskData::EarlierDaysOfThisWeek() const {
    List<VDailyTaskData> days;
    for (const std::string& earlier : _earlierDays)
        if (auto day = SetAside::Read<VDailyTaskData>(earlier); mondayOf(day.Day()) == mondayOf(LocalDate::Now()))
            days.push_back(std::move(day));
    return days;
}

void VDailyTaskData::KeepWhatTheWeekHasBrought(const VDailyTaskData& earlier) {
    _weeklyActivity = std::max(_weeklyActivity, earlier._weeklyActivity);
    for (int chest : earlier._openedWeeklyChests)
        if (!IsWeeklyChestOpened(chest)) _openedWeeklyChests.push_back(chest);
}

void VDailyTaskData::RefreshDailyTask(bool firstTimeOfWeek) {
    _lastTimeRefreshDailyTask = PhoneTime::Now();
    _date = VTimeUtils::TimeToDateInt(LocalDate::Now());
    _progress.Clear();
    _dailyActivity = 0;
    _openedDailyChests.clear();
    _claimedDailyTasks.clear();
    if (firstTimeOfWeek) {
        _weeklyActivity = 0;
        _openedWeeklyChests.clear();
    }
    NotifyDataChange();
}

// ---- quests ----

int VDailyTaskData::GetProgress(int taskId) const { return std::min(_progress.Get(taskId), targetOfQuest(taskId)); }

bool VDailyTaskData::IsDailyTaskAcommplished(int taskId) const { return GetProgress(taskId) >= targetOfQuest(taskId); }

bool VDailyTaskData::SetProgress(int taskId, int progress) {
    const bool wasAccomplished = IsDailyTaskAcommplished(taskId);
    _progress[taskId] = progress;
    if (wasAccomplished || !IsDailyTaskAcommplished(taskId)) return false;  // saved with the next change
    NotifyDataChange();
    return true;
}

bool VDailyTaskData::ClaimDailyActivity(int taskId) {
    if (!IsDailyTaskAcommplished(taskId) || IsDailyTaskClaimed(taskId)) return false;
    _claimedDailyTasks.push_back(taskId);
    AddActivity(VTableManager::GetDailyQuestByID(taskId)->RewardActivity);
    return true;
}

List<Row<VTableDailyQuest::Entry>> VDailyTaskData::GetAllNotifyActivityUnclaimed() const {
    return Where(VGameTableTools::GetDailyTasksForLevel(),
                 [this](auto quest) { return IsDailyTaskAcommplished(quest->Id) && !IsDailyTaskClaimed(quest->Id); });
}

// ---- points and chests ----

void VDailyTaskData::AddActivity(int delta) {
    const bool wasFull = _dailyActivity >= POINTS_OF_A_FULL_DAY;
    _dailyActivity += delta;
    _weeklyActivity += delta;
    NotifyDataChange();
    if (!wasFull && _dailyActivity >= POINTS_OF_A_FULL_DAY)
        Send(VAchievementEvent::AchievementAction::Create(EAchievementType::CurDailyActivePoint100));
}

bool VDailyTaskData::IsDailyChestOpenable(int chestId) const {
    return _dailyActivity >= VGameTableTools::GetChestItem(chestId)->RequestNum;
}

bool VDailyTaskData::IsWeeklyChestOpenable(int chestId) const {
    return _weeklyActivity >= VGameTableTools::GetChestItem(chestId)->RequestNum;
}

bool VDailyTaskData::MarkOpened(List<int>& opened, int chestId) {
    if (opened.Contains(chestId)) return false;
    opened.push_back(chestId);
    NotifyDataChange();
    return true;
}

bool VDailyTaskData::IsChestWaiting(Row<VTableQuestActivityReward::Entry> chest) const {
    if (chest->Type == "daily") return IsDailyChestOpenable(chest->Id) && !IsDailyChestOpened(chest->Id);
    return chest->Type == "weekly" && IsWeeklyChestOpenable(chest->Id) && !IsWeeklyChestOpened(chest->Id);
}

bool VDailyTaskData::HasChestUnclaimed() const {
    auto waits = [this](auto chest) { return IsChestWaiting(chest); };
    return std::ranges::any_of(VGameTableTools::GetDailyActivityChestItems(), waits) ||
           std::ranges::any_of(VGameTableTools::GetWeeklyActivityChestItems(), waits);
}

bool VDailyTaskData::IsSmallestDailyChestOpenable() const {
    return IsDailyChestOpenable(VGameTableTools::GetSmallestDailyChest()->Id);
}

bool VDailyTaskData::IsSmallestDailyChestOpenableInFuture(int timeDeltaInSeconds) const {
    return IsSmallestDailyChestOpenable() && staysInThisGameDay(timeDeltaInSeconds);
}

bool VDailyTaskData::HasUnclaimedRewardIncludingChestAndActivityInFuture(int timeDeltaInSeconds) const {
    return HasUnclaimedRewardIncludingChestAndActivity() && staysInThisGameDay(timeDeltaInSeconds);
}
