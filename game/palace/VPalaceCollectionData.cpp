#include "game/palace/VPalaceCollectionData.h"

#include "engine/data/Codec.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/tables/defs/VTablePalaceCollection.h"

namespace Tables = VTableManager;

static bool holds(const Dict<int, List<int>>& lists, int chapterId, int value) {
    auto list = lists.Find(chapterId);
    return list && list->Contains(value);
}

VPalaceCollectionData& VPalaceCollectionData::Current() { return VPalaceHelper::PalaceData().CollectionData; }

// ---- the pieces ----
bool VPalaceCollectionData::Has(int collectionId) const {
    auto piece = Tables::GetPalaceCollectionByID(collectionId);
    return piece && holds(_collectionIds, piece->ChapterId, collectionId);
}

bool VPalaceCollectionData::Add(int collectionId) {
    auto piece = Tables::GetPalaceCollectionByID(collectionId);
    if (!piece || Has(collectionId)) return false;
    _collectionIds[piece->ChapterId].push_back(collectionId);
    NotifyDataChange();
    return true;
}

void VPalaceCollectionData::AddCollectionItemId(int itemId, const std::string& slot) {
    auto item = Tables::GetItemByID(itemId);
    if (!item) return Log::Error("[Palace] Dot Found ItemEntry itemId:{0}", itemId);
    const int collectionId = ParseInt(item->TypeParam);
    auto piece = Tables::GetPalaceCollectionByID(collectionId);
    if (!piece) return Log::Error("[Palace] no row for collectionId:{0} of itemId:{1}", collectionId, itemId);
    if (!Add(collectionId)) return Log::Error("[Palace] collectionItemIds Contains Id:{0}", collectionId);
    Send<PalaceEvents::CheckCollectionRedPoint>();
    int all = 0;
    for (auto& [chapterId, pieces] : _collectionIds) all += pieces.Count();
    Send(BiEvents::VGB_PalaceCollectionGain::Create(itemId, piece->ChapterId, slot,
                                                    OwnerCollectionCountByChapter(piece->ChapterId), all));
}

int VPalaceCollectionData::OwnerCollectionCountByChapter(int chapterId) const {
    return _collectionIds.Get(chapterId).Count();
}

int VPalaceCollectionData::AllCollectionCountByChapter(int chapterId) {
    return VPalaceHelper::GetPalaceListByChapterId(chapterId).Count();
}

// ---- the chest of a piece ----
bool VPalaceCollectionData::HasChestUnClaim(int chapterId, int collectionId) const {
    return holds(_collectionIds, chapterId, collectionId) && !IsClaimedChest(chapterId, collectionId);
}

bool VPalaceCollectionData::IsClaimedChest(int chapterId, int collectionId) const {
    return holds(_rewardCollectionIds, chapterId, collectionId);
}

void VPalaceCollectionData::RewardCollection(int chapterId, int collectionId) {
    _rewardCollectionIds[chapterId].push_back(collectionId);
    NotifyDataChange();
}

// ---- the chests of a chapter ----
bool VPalaceCollectionData::IsChapterCollectionIdxClaimed(int chapterId, int index) const {
    return holds(_chapterRewardIdxs, chapterId, index);
}

bool VPalaceCollectionData::CanRewardChapterCollectionIdx(int chapterId, int index) const {
    auto chapter = Tables::GetPalaceChapterByID(chapterId);
    if (!chapter || !_collectionIds.Has(chapterId) || IsChapterCollectionIdxClaimed(chapterId, index)) return false;
    if (index < chapter->CollectionNumCount)
        return OwnerCollectionCountByChapter(chapterId) >= chapter->GetCollectionNumByIndex(index);
    Log::Error("[Palace] CanRewardChapterCollectionIdx index:{0} out of range", index);
    return false;
}

bool VPalaceCollectionData::RewardChapterCollectionIdx(int chapterId, int index) {
    if (IsChapterCollectionIdxClaimed(chapterId, index)) {
        Log::Error("[Palace] chapter collection reward duplicate index:{0}", index);
        return false;
    }
    _chapterRewardIdxs[chapterId].push_back(index);
    NotifyDataChange();
    return true;
}

bool VPalaceCollectionData::IsChapterChestRewardAllClaimed(int chapterId) const {
    for (int i = 0; i < VTablePalaceChapter::Entry::CollectionNumCount; ++i)
        if (!IsChapterCollectionIdxClaimed(chapterId, i)) return false;
    return true;
}

// ---- whether any waits ----
bool VPalaceCollectionData::HasChapterCollectionUnclaimed(int chapterId) const {
    for (int i = 0; i < VTablePalaceChapter::Entry::CollectionNumCount; ++i)
        if (CanRewardChapterCollectionIdx(chapterId, i)) return true;
    return std::ranges::any_of(_collectionIds.Get(chapterId), [&](int id) { return HasChestUnClaim(chapterId, id); });
}

bool VPalaceCollectionData::HasChapterCollectionUnclaimedAllPalace(int palaceId) const {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace &&
           std::ranges::any_of(palace->Chapter, [&](int id) { return id > 0 && HasChapterCollectionUnclaimed(id); });
}

// ---- for testers ----
void VPalaceCollectionData::DebugAddCollection(int collectionId) {
    if (!Add(collectionId)) Log::Error("[Palace] DebugAddCollection collectionItemIds Contains Id:{0}", collectionId);
}

void VPalaceCollectionData::DebugClearData() {
    _collectionIds = {};
    _rewardCollectionIds = {};
    _chapterRewardIdxs = {};
}
