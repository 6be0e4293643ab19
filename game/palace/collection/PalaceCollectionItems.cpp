#include "game/palace/collection/PalaceCollectionItems.h"

#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceCollectionItem, "VMainPalaceCollectionItem");
TYPE_NAME(VMainPalaceCollectionLineItem, "VMainPalaceCollectionLineItem");
TYPE_NAME(VMainPalaceChapterCollectionItem, "VMainPalaceChapterCollectionItem");

using Collection = VPalaceCollectionData;

// ---- a piece ----
void VMainPalaceCollectionItem::Init(int collectionId) {
    constexpr int withLevel = 1;
    _collectionId = collectionId;
    auto piece = VTableManager::GetPalaceCollectionByID(collectionId);
    const bool isOwned = Collection::Current().Has(collectionId);
    goLock->SetActive(!isOwned);
    imgOwned->object->SetActive(isOwned);
    (isOwned ? imgOwned : imgLock)->overrideSprite =
        VResourceManagerEx::LoadImageOrRaw(isOwned ? piece->Pic : piece->PicUnlock);
    goLevel->SetActive(piece->Type == withLevel);
    goRedPoint->SetActive(Collection::Current().HasChestUnClaim(piece->ChapterId, collectionId));
}

void VMainPalaceCollectionItem::Selected(bool isSelected) { goChoose->SetActive(isSelected); }
void VMainPalaceCollectionItem::OnClick() {
    object->GetAbove<VMainPalaceCollectionDialog>()->OnClickCollection(_collectionId);
}

void VMainPalaceCollectionLineItem::Init(const List<int>& collectionIds, int selectedId) {
    for (int i = 0; i < items.Count(); ++i) {
        items[i]->object->SetActive(collectionIds.Has(i));
        if (!collectionIds.Has(i)) continue;
        items[i]->Init(collectionIds[i]);
        items[i]->Selected(collectionIds[i] == selectedId);
    }
}

// ---- a chapter ----
void VMainPalaceChapterCollectionItem::Init(int chapterId) {
    _chapterId = chapterId;
    const std::string title = VTableManager::GetPalaceChapterByID(chapterId)->ChapterTitle;
    VLocalizeLabel::SetText(txtChoose1, title);
    VLocalizeLabel::SetText(txtUnChoose, title);
    ShowRedPoint();
}

void VMainPalaceChapterCollectionItem::ShowRedPoint() {
    goRedPoint->SetActive(Collection::Current().HasChapterCollectionUnclaimed(_chapterId));
}

void VMainPalaceChapterCollectionItem::Selected(bool isSelected) {
    goChoose1->SetActive(isSelected);
    goUnChoose->SetActive(!isSelected);
}

void VMainPalaceChapterCollectionItem::OnClick() {
    object->GetAbove<VMainPalaceCollectionDialog>()->OnClickChapter(_chapterId);
}
