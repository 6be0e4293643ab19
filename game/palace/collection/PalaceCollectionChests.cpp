#include "game/palace/collection/PalaceCollectionChests.h"

#include "game/events/Ask.h"
#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"
#include "game/tables/defs/VTablePalaceCollection.h"

TYPE_NAME(VMainPalaceCollectionChestItem, "VMainPalaceCollectionChestItem");
TYPE_NAME(VMainPalaceChapterCollectionChestItem, "VMainPalaceChapterCollectionChestItem");

using Collection = VPalaceCollectionData;

void PalaceCollectionChest::Show(bool openable, bool opened, int chestId) {
    _openable = openable;
    _opened = opened;
    _chestId = chestId;
    imgChestIconClose->SetActive(!opened);
    imgChestIconClaimed->SetActive(opened);
    if (auto button = object->Get<Button>()) button->interactable = !opened;
    rewardBubble->Clear();
    if (!opened) PlayAnimation(openable ? chestFullName : chestIdleName);
}

void PalaceCollectionChest::OnClick() {
    if (_opened) return;
    if (_openable) {
        if (!Ask<PalaceEvents::CollectionChestIsOpen>()) Claim(*object->GetAbove<VMainPalaceCollectionDialog>());
    } else if (!rewardBubble->object->ActiveItself()) {
        rewardBubble->InitReward(_chestId);
        rewardBubble->Show();
    }
}

// ---- of a piece ----
void VMainPalaceCollectionChestItem::Init(bool openable, bool opened, int chapterId, int collectionId) {
    _chapterId = chapterId;
    _collectionId = collectionId;
    Show(openable, opened, VTableManager::GetPalaceCollectionByID(collectionId)->GetReward);
}

void VMainPalaceCollectionChestItem::Claim(VMainPalaceCollectionDialog& dialog) {
    Collection::Current().RewardCollection(_chapterId, _collectionId);
    constexpr const char* slot = "palace_collection";
    auto opened = loose([chapterId = _chapterId, id = _collectionId] {
        Send(PalaceEvents::OpenCollectionChest::Create(chapterId, id));
    });
    ChestRewards::Report(slot, _chestId, dialog.OpenChest(this, _chestId, slot, opened));
}

// ---- of a chapter ----
void VMainPalaceChapterCollectionChestItem::Init(bool openable, bool opened, int chapterId, int index) {
    auto chapter = VTableManager::GetPalaceChapterByID(chapterId);
    _chapterId = chapterId;
    _index = index;
    txtChestPoint->text = std::to_string(chapter->GetCollectionNumByIndex(index));
    Show(openable, opened, chapter->GetCollectionRewardByIndex(index));
}

// Not reported as an opened chest: the servers know only those of pieces.
void VMainPalaceChapterCollectionChestItem::Claim(VMainPalaceCollectionDialog& dialog) {
    if (!Collection::Current().RewardChapterCollectionIdx(_chapterId, _index)) return;
    const bool isLast = _index == VTablePalaceChapter::Entry::CollectionNumCount - 1;
    auto opened = [chapterId = _chapterId] { Send(PalaceEvents::OpenChapterCollectionChest::Create(chapterId)); };
    dialog.OpenChest(this, _chestId, "palace_chapter_collection", loose(opened),
                     isLast ? Format("palace_collection_share_{0}", _chapterId) : "");
}
