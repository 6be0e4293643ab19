#include "game/activities/quests/VDailyTaskData.h"

#include "engine/data/Codec.h"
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
    return now.AddSeconds(seconds).Day() == now.Day();
}

LocalDate mondayOf(LocalDate date) { return date.Date().AddDays(-VTimeUtils::GetDayFromMonday(date.DayOfWeek())); }

// Whichever of its days comes again: what he has reached and opened in a week stays.
template <class GoBack> bool inOneWeek(const PhoneTime& day, int& points, List<int>& opened, GoBack goBack) {
    const LocalDate week = mondayOf(LocalDate::Of(day));
    const int pointsBefore = points;
    const List<int> openedBefore = opened;
    if (!goBack()) return false;
    if (mondayOf(LocalDate::Of(day)) != week) return true;
    points = std::max(points, pointsBefore);
    for (int chest : openedBefore)
        if (!opened.Contains(chest)) opened.push_back(chest);
    return true;
}
}  // namespace

VDailyTaskData::VDailyTaskData(Ref<VUserData> userData) : SaveRecord(userData) {}

bool VDailyTaskData::isDailyTaskAvailable() const {
    return _userData->GetLevel() >= VGameTableTools::DailyTaskOpenLevel();
}

// ---- the turn of the day ----

LocalDate VDailyTaskData::NextLocalDailyRefreshDate() { return LocalDate::Now().Date().AddDays(1); }

LocalDate VDailyTaskData::NextLocalWeeklyRefreshDate() { return mondayOf(LocalDate::Now()).AddDays(7); }

bool VDailyTaskData::IsDayOver() const {
    return LocalDate::Of(_lastTimeRefreshDailyTask).Date() != LocalDate::Now().Date();
}

bool VDailyTaskData::IsWeekOver() const {
    return LocalDate::Of(_lastTimeRefreshDailyTask) < NextLocalWeeklyRefreshDate().AddDays(-7);
}

bool VDailyTaskData::CheckTaskRefresh() {
    const bool isDue = IsDayOver();
    if (isDue) RefreshDailyTask(IsWeekOver());
    return isDue;
}

bool VDailyTaskData::TakeBackLastDay() {
    const bool isBack = inOneWeek(_lastTimeRefreshDailyTask, _weeklyActivity, _openedWeeklyChests, [this] {
        return SetAside::TakeBack(*this, _earlierDays, &VDailyTaskData::_lastTimeRefreshDailyTask);
    });
    if (isBack) NotifyDataChange();
    return isBack;
}

void VDailyTaskData::RefreshDailyTask(bool firstTimeOfWeek) {
    const bool isBack = inOneWeek(_lastTimeRefreshDailyTask, _weeklyActivity, _openedWeeklyChests, [this] {
        return SetAside::Change(*this, _earlierDays, &VDailyTaskData::_lastTimeRefreshDailyTask);
    });
    if (isBack) return NotifyDataChange();
    _lastTimeRefreshDailyTask = PhoneTime::Now();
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
    if (wasAccomplished || !IsDailyTaskAcommplished(taskId)) return false;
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
        Send(VAchievementEvent::AchievementAction::Create(EAchievementType::CurDailyActivePoint100, 1, 0, true));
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
