#include "game/activities/achievements/VAchievementData.h"

#include "engine/data/Codec.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"

static bool refused(const std::string& why) {
    Log::Error(why);
    return false;
}

VAchievementData::VAchievementData(Ref<VUserData> userData) : SaveRecord(userData) {}

bool VAchievementData::IsAchievementEnabled() const {
    return _userData->GetLevel() >= VGameTableTools::AchievementOpenLevel();
}

// ---- counters ----

int VAchievementData::GetProgress(int kind, int typeParam) const {
    return _progress.Get(VAchievementHelper::ConvertAchievementType(kind, typeParam));
}

int VAchievementData::GetProgress(int achievementId) const {
    auto row = VTableManager::GetAchievementByID(achievementId);
    return GetProgress(row->Type, row->TypeParam);
}

void VAchievementData::AddAchievementData(int progressKey, int deltaCount, bool notify) {
    if (deltaCount < 0)
        return Log::Error("AddAchievementData achievementType:{0} deltaCount{1}", progressKey, deltaCount);
    _progress[progressKey] += deltaCount;
    if (notify) NotifyDataChange();
}

// ---- achievements ----

bool VAchievementData::IsAchievementAcommplished(int id) const {
    return GetProgress(id) >= VTableManager::GetAchievementByID(id)->Param;
}

bool VAchievementData::ClaimAchievement(int id) {
    auto row = VTableManager::GetAchievementByID(id);
    if (!row) return false;
    if (IsAchievementClaimed(id)) return refused("VAchievementData ClaimAchievement fail already claimed");
    if (!IsAchievementAcommplished(id)) return refused(Format("IsAchievementAcommplished achievementId:{0} false", id));
    _claimeds.push_back(id);
    AddAchievementScore(row->RewardAchievement);
    NotifyDataChange();
    return true;
}

bool VAchievementData::HasLeftAchievementsUnclaimed() const {
    return bool(First(VTableManager::GetAchievement().entries, [this](auto row) {
        return IsAchievementAcommplished(row->Id) && !IsAchievementClaimed(row->Id);
    }));
}

List<Row<VTableAchievement::Entry>> VAchievementData::GetAllAcommplishedUnNoticed() const {
    return Where(VTableManager::GetAchievement().entries,
                 [this](auto row) { return IsAchievementAcommplished(row->Id) && !IsNoticed(row->Id); });
}

void VAchievementData::MarkNoticed(int id) {
    if (!IsNoticed(id)) _noticeds.push_back(id);
    NotifyDataChange();
}

void VAchievementData::MarkAllAcommplishedUnNoticed() {
    for (auto row : GetAllAcommplishedUnNoticed()) MarkNoticed(row->Id);
}

// ---- the score ----

void VAchievementData::AddAchievementScore(int delta) {
    if (delta < 0) return Log::Error("AddAchievementScore delta less zero");
    _achievementScore += delta;
    NotifyDataChange();
}

bool VAchievementData::IsChestOpenable(int chestId) const {
    return _achievementScore >= VGameTableTools::GetChestItem(chestId)->RequestNum;
}

bool VAchievementData::ClaimChest(int chestId) {
    if (IsChestOpened(chestId)) return refused("VAchievementData ClaimChest fail already claimed");
    if (!IsChestOpenable(chestId)) return refused("VAchievementData ClaimChest _achievementScore not enough");
    _openedChests.push_back(chestId);
    NotifyDataChange();
    return true;
}

bool VAchievementData::HasChestUnclaimed() const {
    return std::ranges::any_of(VGameTableTools::GetAchievementChestItems(),
                               [this](auto chest) { return IsChestOpenable(chest->Id) && !IsChestOpened(chest->Id); });
}

void VAchievementData::ConvertOldVersionProgress() {
    Log::Info("AchievementData ConvertOldVersionProgress");
    Dict<int, int> converted;
    for (auto row : VTableManager::GetAchievement().entries) {
        const int old = GetOldProgress(row->Type);
        if (old < 1) continue;
        // For houses the old counter was the house that he had reached: those before it were finished.
        const bool countsHouses = row->Type == static_cast<int>(EAchievementType::CompleteHouse);
        const int ofThisHouse = old > row->TypeParam ? 1 : 0;
        converted[VAchievementHelper::ConvertAchievementType(row->Type, row->TypeParam)] =
            countsHouses ? ofThisHouse : old;
    }
    _progress = std::move(converted);
    NotifyDataChange();
}

void VAchievementData::Reset() {
    _progress.Clear();
    _claimeds.clear();
    _openedChests.clear();
    _noticeds.clear();
    _achievementScore = 0;
    NotifyDataChange();
}

void VAchievementData::DebugPrintProgress() const {
    for (auto& [key, count] : _progress)
        if (count >= 1) Log::Info("type:{0} count:{1}", key, count);
}
