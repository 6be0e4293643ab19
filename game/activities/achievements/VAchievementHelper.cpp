#include "game/activities/achievements/VAchievementHelper.h"

#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/tables/VGameTableTools.h"

VAchievementData& VAchievementHelper::AchievementData() { return *VUserData::Current()->AchievementData; }

void VAchievementHelper::AddAchievement(int kind, int typeParam, int count, bool notify) {
    AchievementData().AddAchievementData(ConvertAchievementType(kind, typeParam), count, notify);
}

void VAchievementHelper::UpdateAchievement(int kind, int typeParam, int count, bool notify) {
    const int best = AchievementData().GetProgress(kind, typeParam);
    if (count > best) AddAchievement(kind, typeParam, count - best, notify);
}

int VAchievementHelper::GetAchievementEntryIndexOfType(int id) {
    return VGameTableTools::GetAchievementEntryListOfType(id).IndexOf(VTableManager::GetAchievementByID(id));
}

int VAchievementHelper::GetAchievementListCountOfType(int id) {
    const auto series = VGameTableTools::GetAchievementEntryListOfType(id);
    if (!series.empty()) return std::min(series.Count(), VTableManager::GetAchievementByID(id)->PieceAmount);
    Log::Error("GetAchievementListCountForType id:{0} is zero", id);
    return 0;
}

Row<VTableQuestActivityReward::Entry> VAchievementHelper::GetCurrentChest() {
    const auto chests = VGameTableTools::GetAchievementChestItems();
    for (auto chest : chests)
        if (!AchievementData().IsChestOpened(chest->Id)) return chest;
    return chests.empty() ? nullptr : chests.back();
}

bool VAchievementHelper::IsResourceLoadedAndLatest() {
    return VResourceManagerEx::IsLatestReady(VAssetBundleName("achievement"));
}

void VAchievementHelper::ShowManageDialog() {
    if (!AchievementData().IsAchievementEnabled())
        return Log::Error("ShowManageDialog fail achievement not yet unlock");
    VMainManageDialog::Open(VManageTab::Achievement);
}
