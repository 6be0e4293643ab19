// What others ask about achievements. A series is the tiers of one goal; each tier adds a piece to its picture.
#pragma once
#include "game/activities/achievements/VAchievementData.h"

class VAchievementHelper {
public:
    static VAchievementData& AchievementData();
    static int ConvertAchievementType(int kind, int typeParam) { return kind * 10000 + typeParam; }
    static void AddAchievement(int kind, int typeParam, int count, bool notify);
    static void UpdateAchievement(int kind, int typeParam, int count, bool notify);  // keeps the best

    static int GetAchievementEntryIndexOfType(int id);               // in its series; -1: no such row
    static int GetAchievementListCountOfType(int id);                // the pieces of its picture
    static Row<VTableQuestActivityReward::Entry> GetCurrentChest();  // the first that is not opened, else the last
    static bool IsResourceLoadedAndLatest();
    static void ShowManageDialog();
};
