// Quests and their chests, achievements, timed events, and from which level on there is what.
#pragma once
#include "game/tables/defs/VTableCumulativeReward.h"
#include "game/tables/defs/VTableDailyQuest.h"
#include "game/tables/defs/VTableMonthlySignIn.h"
#include "game/tables/queries/Search.h"

class Image;

struct ActivityQueries {
    // ---- daily quests ----
    static Row<VTableDailyQuest::Entry> GetDailyTaskCfg(int taskType);  // VDailyTaskType
    static const Rows<VTableDailyQuest>& GetDailyTasks();               // that this build offers
    static Rows<VTableDailyQuest> GetDailyTasksForLevel();

    // ---- chests for points ----
    using PointChests = Rows<VTableQuestActivityReward>;
    static bool IsQuestActivityReward(Row<VTableQuestActivityReward::Entry> chest);  // this player can get it
    static PointChests GetDailyActivityChestItems();
    static PointChests GetWeeklyActivityChestItems();
    static PointChests GetAchievementChestItems();
    static bool HasWeeklyActivityChestItems() { return !GetWeeklyActivityChestItems().empty(); }
    static Row<VTableQuestActivityReward::Entry> GetChestItem(int id);
    static Row<VTableQuestActivityReward::Entry> GetSmallestDailyChest();  // of any type, the one for the fewest points
    static Rows<VTableCumulativeReward> GetCumulativeRewardItems(const std::string& type);
    static int GetCumulativeEntryIndexByType(Row<VTableCumulativeReward::Entry> step);  // among those of its type
    static void ShowChestIcon(bool isClaimed, int chestId, Ref<Image> image, bool setNative);

    // ---- achievements; some are the stages of a chain, each greater than the one before ----
    using Achievements = Rows<VTableAchievement>;
    static Row<VTableAchievement::Entry> GetNextAchievementEntry(Row<VTableAchievement::Entry> achievement);
    static Achievements GetAchievementEntryListOfType(int achievementId);  // the stages of its chain
    // Without those that are hidden, and without claimed stages that another one follows.
    static Achievements GetAllAchievementExceptHideAchievement();
    static Achievements GetFilterSameTypeAchievementList();  // of each chain only the stage that is open

    // ---- levels from which on something is there; never is -1 for events, and 99999 for adverts ----
    static int MonthlySignInOpenLevel();
    static int DailyTaskOpenLevel();
    static int AchievementOpenLevel();
    static int MinAdLevel();
    static int GetMinShowLevelForEventType(const std::string& activityTag);
    static int GetMinOpenLevelForEventType(const std::string& activityTag);
    static int GetMinOpenLevelForBeginnerEvent();

    // ---- events, by VGameTableTools::EVENT_TYPE_... ----
    static Rows<VTableEvent> GetEventsOfType(const std::string& type);
    static Row<VTableEvent::Entry> GetFirstBattlePassEvent();
    static int GetFirstDivisionTournamentEventId();  // the first tournament with more than one division
    static Row<VTableBeginnerEvent::Entry> FindAfterBeginnerEvent(int eventId);

    static int GetInviteTaskIdByTaskType(const std::string& taskType);
    static Row<VTableMonthlySignIn::Entry> GetMonthlySignInCfg(int year, int month);  // the first for an unknown month
    static bool IsEnergyPlaneSupport() { return true; }                               // everybody has energy planes
};
