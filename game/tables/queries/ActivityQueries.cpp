#include "game/account/VChannelInfo.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableAdsVideo.h"
#include "game/tables/defs/VTableInviteTask.h"

namespace Tables = VTableManager;
using PointChest = Row<VTableQuestActivityReward::Entry>;
using PointChests = ActivityQueries::PointChests;
using Achievement = Row<VTableAchievement::Entry>;
using Achievements = ActivityQueries::Achievements;

static constexpr int never = 99999;

// ---- daily quests ----

Row<VTableDailyQuest::Entry> ActivityQueries::GetDailyTaskCfg(int taskType) {
    return First(Tables::GetDailyQuest().entries, [&](auto quest) { return quest->Type == taskType; });
}

const Rows<VTableDailyQuest>& ActivityQueries::GetDailyTasks() {
    auto& quests = QueryCaches::kept._dailyTasks;
    if (quests.empty())
        quests = Where(Tables::GetDailyQuest().entries, [](auto quest) {
            return quest->RvSwitch == 0 || quest->RvSwitch == (VChannelInfo::HaveAds() ? 1 : 2);
        });
    return quests;
}

Rows<VTableDailyQuest> ActivityQueries::GetDailyTasksForLevel() {
    return Where(GetDailyTasks(), [](auto quest) { return quest->ShowLevel <= VUserData::Current()->GetLevel(); });
}

// ---- chests for points ----

bool ActivityQueries::IsQuestActivityReward(PointChest chest) {
    bool hasPetRoom = VPetHelper::GetCurPetState() == Pet::EPetUnlockState::UnlockPetRoom;
    return chest->ReceiveLimit == 0 || chest->ReceiveLimit == (hasPetRoom ? 1 : 2);
}

static PointChests chestsOf(const char* type) {
    return Where(Tables::GetQuestActivityReward().entries,
                 [&](auto chest) { return chest->Type == type && ActivityQueries::IsQuestActivityReward(chest); });
}

PointChests ActivityQueries::GetDailyActivityChestItems() { return chestsOf("daily"); }
PointChests ActivityQueries::GetWeeklyActivityChestItems() { return chestsOf("weekly"); }
PointChests ActivityQueries::GetAchievementChestItems() { return chestsOf("achievement"); }
PointChest ActivityQueries::GetChestItem(int id) { return Tables::GetQuestActivityRewardByID(id); }
PointChest ActivityQueries::GetSmallestDailyChest() {
    return First(SortedBy(
        &VTableQuestActivityReward::Entry::RequestNum,
        Where(Tables::GetQuestActivityReward().entries, [](auto chest) { return chest->RequestNum < never; })));
}

Rows<VTableCumulativeReward> ActivityQueries::GetCumulativeRewardItems(const std::string& type) {
    return Where(Tables::GetCumulativeReward().entries, [&](auto step) { return step->Type == type; });
}

int ActivityQueries::GetCumulativeEntryIndexByType(Row<VTableCumulativeReward::Entry> step) {
    return GetCumulativeRewardItems(step->Type).IndexOf(Tables::GetCumulativeRewardByID(step->Id));
}

void ActivityQueries::ShowChestIcon(bool isClaimed, int chestId, Ref<Image> image, bool setNative) {
    auto chest = Tables::GetChestByID(chestId);
    if (!chest || !image) return;
    image->sprite = image->overrideSprite = isClaimed ? chest->IconOpen : chest->IconClose;
    if (setNative) image->SetNativeSize();
}

// ---- achievements ----

static bool sameChain(Achievement a, Achievement b) {
    return a->TypeConstant != 0 && a->TypeConstant == b->TypeConstant && a->Type == b->Type;
}

static Achievements stages(Achievement achievement) {
    return SortedBy(&VTableAchievement::Entry::Param,
                    Where(Tables::GetAchievement().entries, [&](auto other) { return sameChain(other, achievement); }));
}

Achievement ActivityQueries::GetNextAchievementEntry(Achievement achievement) {
    return First(stages(achievement), [&](auto stage) { return stage->Param > achievement->Param; });
}

Achievements ActivityQueries::GetAchievementEntryListOfType(int achievementId) {
    auto achievement = Tables::GetAchievementByID(achievementId);
    if (!achievement) return {};
    return achievement->TypeConstant == 0 ? Achievements{achievement} : stages(achievement);
}

Achievements ActivityQueries::GetAllAchievementExceptHideAchievement() {
    auto& player = *VUserData::Current()->AchievementData;
    return Where(Tables::GetAchievement().entries, [&](auto row) {
        if (row->IsHide == 1 && !player.IsAchievementAcommplished(row->Id)) return false;
        return !player.IsAchievementClaimed(row->Id) || !GetNextAchievementEntry(row);
    });
}

Achievements ActivityQueries::GetFilterSameTypeAchievementList() {
    using Entry = VTableAchievement::Entry;
    Achievements shown;
    for (auto row : SortedBy(&Entry::Order, SortedBy(&Entry::Param, GetAllAchievementExceptHideAchievement())))
        if (shown.empty() || !sameChain(shown.back(), row)) shown.push_back(row);
    return shown;
}

// ---- levels ----

static int unlockLevel(const char* feature) {
    auto row = Tables::GetNewFeatureByID(feature);
    return row ? row->UnlockLevel : 0;
}

int ActivityQueries::MonthlySignInOpenLevel() { return unlockLevel("monthly_sign_in"); }
int ActivityQueries::DailyTaskOpenLevel() { return unlockLevel("daily_quest"); }
int ActivityQueries::AchievementOpenLevel() { return unlockLevel("achievement"); }

int ActivityQueries::MinAdLevel() {
    int level = never;
    if (VChannelInfo::HaveAds()) {
        level = std::min(level, VGameRuntime::GameConfig()->ShowAdLevel);
        for (auto advert : Tables::GetAdsVideo().entries) level = std::min(level, advert->UnlockLevel);
    }
    Log::Info("ad minLevel:{0}", level);
    return level;
}

static int lowest(const List<int>& levels) { return levels.empty() ? -1 : *std::ranges::min_element(levels); }
int ActivityQueries::GetMinShowLevelForEventType(const std::string& activityTag) {
    List<int> levels;
    for (auto event : GetEventsOfType(activityTag)) levels.push_back(event->ShowLevel);
    return lowest(levels);
}

int ActivityQueries::GetMinOpenLevelForEventType(const std::string& activityTag) {
    List<int> levels;
    for (auto event : GetEventsOfType(activityTag)) levels.push_back(event->Level);
    for (auto event : Tables::GetBeginnerEvent().entries)
        if (event->EventParam[0] == activityTag) levels.push_back(event->Level);
    return lowest(levels);
}

int ActivityQueries::GetMinOpenLevelForBeginnerEvent() {
    List<int> levels;
    for (auto event : Tables::GetBeginnerEvent().entries) levels.push_back(event->Level);
    return lowest(levels);
}

// ---- events ----

Rows<VTableEvent> ActivityQueries::GetEventsOfType(const std::string& type) {
    return Where(Tables::GetEvent().entries,
                 [&](auto event) { return event->IsWork == 1 && event->EventParam[0] == type; });
}

Row<VTableEvent::Entry> ActivityQueries::GetFirstBattlePassEvent() {
    return First(Tables::GetEvent().entries,
                 [](auto event) { return event->EventParam[0] == VGameTableTools::EVENT_TYPE_BATTLE_PASS; });
}

int ActivityQueries::GetFirstDivisionTournamentEventId() {
    auto event = First(Tables::GetEvent().entries, [](auto event) {
        return event->EventParam[0] == VGameTableTools::EVENT_TYPE_TOURNAMENT &&
               event->EventParam[1].find(';') != std::string::npos;
    });
    return event ? event->Id : -1;
}

Row<VTableBeginnerEvent::Entry> ActivityQueries::FindAfterBeginnerEvent(int eventId) {
    return First(Tables::GetBeginnerEvent().entries, [&](auto event) { return event->PreEvent == eventId; });
}

int ActivityQueries::GetInviteTaskIdByTaskType(const std::string& taskType) {
    auto task = First(Tables::GetInviteTask().entries, [&](auto task) { return task->TaskType == taskType; });
    return task ? task->Id : -1;
}

Row<VTableMonthlySignIn::Entry> ActivityQueries::GetMonthlySignInCfg(int year, int month) {
    auto& months = Tables::GetMonthlySignIn().entries;
    if (auto row = First(months, [&](auto row) { return row->Year == year && row->Month == month; })) return row;
    Log::Error("Cannot find any monthly sign in config matches year {0} and month {1}", year, month);
    return First(months);
}
