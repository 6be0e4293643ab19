// The collection of the palace: what he has of it, and which of its chests he has opened. All by chapter.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VPalaceCollectionData : public SaveRecord<VPalaceCollectionData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static VPalaceCollectionData& Current();  // the player's

    void AddCollectionItemId(int itemId, const std::string& slot);
    const Dict<int, List<int>>& CollectionIds() const { return _collectionIds; }
    bool Has(int collectionId) const;
    int OwnerCollectionCountByChapter(int chapterId) const;
    static int AllCollectionCountByChapter(int chapterId);

    // ---- the chest of a piece ----
    bool HasChestUnClaim(int chapterId, int collectionId) const;
    bool IsClaimedChest(int chapterId, int collectionId) const;
    void RewardCollection(int chapterId, int collectionId);

    // ---- the chests of a chapter, for enough pieces; by position in its row ----
    const Dict<int, List<int>>& ChapterRewardIdxs() const { return _chapterRewardIdxs; }
    bool IsChapterCollectionIdxClaimed(int chapterId, int index) const;
    bool CanRewardChapterCollectionIdx(int chapterId, int index) const;
    bool RewardChapterCollectionIdx(int chapterId, int index);  // false when it was claimed before
    bool IsChapterChestRewardAllClaimed(int chapterId) const;

    // ---- whether any chest waits ----
    bool HasChapterCollectionUnclaimed(int chapterId) const;
    bool HasChapterCollectionUnclaimedAllPalace(int palaceId) const;

    // ---- for testers ----
    void DebugAddCollection(int collectionId);
    void DebugClearData();

private:
    bool Add(int collectionId);  // false when he has it
    SAVED(Dict<int, List<int>>, _collectionIds);
    SAVED(Dict<int, List<int>>, _rewardCollectionIds);
    SAVED(Dict<int, List<int>>, _chapterRewardIdxs);
};
