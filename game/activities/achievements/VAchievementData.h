// The counters of a player's whole game, and what he has claimed for them. Rows of one kind and parameter share one.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/defs/VTableAchievement.h"

class VAchievementData : public SaveRecord<VAchievementData, OfPlayer> {
public:
    explicit VAchievementData(Ref<VUserData> userData = nullptr);
    bool IsAchievementEnabled() const;

    // ---- counters ----
    int GetProgress(int kind, int typeParam) const;
    int GetProgress(int achievementId) const;
    void AddAchievementData(int progressKey, int deltaCount, bool notify);

    // ---- achievements ----
    bool IsAchievementAcommplished(int id) const;
    bool IsAchievementClaimed(int id) const { return _claimeds.Contains(id); }
    bool ClaimAchievement(int id);  // takes its points; its items are the caller's to grant
    bool HasLeftAchievementsUnclaimed() const;
    bool IsNoticed(int id) const { return _noticeds.Contains(id); }
    List<Row<VTableAchievement::Entry>> GetAllAcommplishedUnNoticed() const;
    void MarkNoticed(int id);
    void MarkAllAcommplishedUnNoticed();

    // ---- the score is never spent ----
    int AchievementScore() const { return _achievementScore; }
    void AddAchievementScore(int delta);
    bool IsChestOpenable(int chestId) const;
    bool IsChestOpened(int chestId) const { return _openedChests.Contains(chestId); }
    bool ClaimChest(int chestId);
    bool HasChestUnclaimed() const;

    // The first saves counted under the bare kind.
    void ConvertOldVersionProgress();
    int GetOldProgress(int key) const { return _progress.Get(key); }

    void Reset();
    void DebugPrintProgress() const;

private:
    SAVED(Dict<int, int>, _progress);  // by VAchievementHelper::ConvertAchievementType
    SAVED(List<int>, _claimeds);
    SAVED(List<int>, _openedChests);
    SAVED(List<int>, _noticeds);
    SAVED(int, _achievementScore) = 0;
};
