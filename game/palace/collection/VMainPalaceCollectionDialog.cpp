#include "game/palace/collection/VMainPalaceCollectionDialog.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"
#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VPath.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceCollectionDialog, VMainPalaceCollectionDialog::TemplateName);

using Collection = VPalaceCollectionData;
using CollectionDialog = VMainPalaceCollectionDialog;
using Palaces = VPalaceHelper;

// ---- opening ----
void CollectionDialog::Open(int palaceId, int chapterId) {
    auto palace = VTableManager::GetPalaceByID(palaceId);
    if (!palace) return;
    const std::string path =
        VPath::GetCombinePath({palace->CollectionOtaPath, palace->CollectionOtaBundle, "Dialogs", TemplateName});
    VUIManager::PushDialogWithFullName<CollectionDialog>(path)->Init(palaceId, chapterId);
}

void CollectionDialog::Init(int palaceId, int chapterId) {
    _palaceId = palaceId;
    _chapterId = chapterId;
    InitChapterList();
    mLoopListView->Init(0, [this](ListView& list, int index) { return MakeLine(list, index); });
    ShowChapter();
}

// When the season is over, all chapters of which he has pieces: those of other seasons too.
void CollectionDialog::InitChapterList() {
    List<int> chapterIds;
    if (Palaces::IsPalaceExpired(_palaceId))
        for (auto& [chapterId, pieces] : Collection::Current().CollectionIds()) chapterIds.push_back(chapterId);
    else
        chapterIds = Palaces::RunningChapterIds();
    std::ranges::sort(chapterIds);
    for (int i = 0; i < chapterItems.Count(); ++i) {
        const bool isShown = chapterIds.Count() > 1 && chapterIds.Has(i);
        chapterItems[i]->object->SetActive(isShown);
        if (!isShown) continue;
        chapterItems[i]->Init(chapterIds[i]);
        chapterItems[i]->Selected(chapterIds[i] == _chapterId);
    }
}

// ---- the pieces ----
void CollectionDialog::ShowChapter() {
    SortCollectionList();
    _collectionId = _collectionList.empty() ? -1 : _collectionList.front();
    const int lines = (_collectionList.Count() + ItemCountPerRow - 1) / ItemCountPerRow;
    mLoopListView->SetItemCount(lines, true);
    mLoopListView->RefreshAllShown();
    InitCollectionDetail();
    InitChapterRewardProgress();
}

// Pieces that he lacks are hidden once the record has the end: before the login a countdown may be wrong.
void CollectionDialog::SortCollectionList() {
    _collectionList = Palaces::PalaceData().IsPalaceExpired(_palaceId)
                          ? Collection::Current().CollectionIds().Get(_chapterId)
                          : Palaces::GetPalaceListByChapterId(_chapterId);
    std::ranges::stable_sort(_collectionList, {}, [](int id) {
        return std::pair{!Collection::Current().Has(id), VTableManager::GetPalaceCollectionByID(id)->Order};
    });
}

Shared<ListRow> CollectionDialog::MakeLine(ListView& list, int index) {
    auto row = list.NewRow("line");
    List<int> pieces;
    for (int i = index * ItemCountPerRow; i < (index + 1) * ItemCountPerRow && _collectionList.Has(i); ++i)
        pieces.push_back(_collectionList[i]);
    row->object->Get<VMainPalaceCollectionLineItem>()->Init(pieces, _collectionId);
    return row;
}

void CollectionDialog::InitCollectionDetail() {
    constexpr int nowhere = 1;
    auto piece = VTableManager::GetPalaceCollectionByID(_collectionId);
    detail->SetActive(bool(piece));
    goEmpty->SetActive(!piece);
    if (!piece) return;
    const bool isOwned = Collection::Current().Has(_collectionId);
    const bool isClaimed = Collection::Current().IsClaimedChest(_chapterId, _collectionId);
    imgIcon->overrideSprite = VResourceManagerEx::LoadImageOrRaw(isOwned ? piece->Pic : piece->PicUnlock);
    VLocalizeLabel::SetText(txtDetailTitle, isOwned ? piece->Title : "TID_CODE_PALACE_COLLECTION_NAME_UNLOCK");
    txtDetailDesc->object->SetActive(isOwned);
    goAccess->SetActive(!isOwned);
    if (isOwned) {
        VLocalizeLabel::SetText(txtDetailDesc, piece->Desc);
    } else {
        VLocalizeLabel::SetText(txtGetType, piece->GetTypeDesc);
        goAccessButton->SetActive(piece->GetType != nowhere && !Palaces::IsPalaceExpired(_palaceId));
    }
    goCollectionChest->SetActive(!isClaimed && (isOwned || !Palaces::IsPalaceExpired(_palaceId)));
    if (goCollectionChest->ActiveItself()) collectionChestItem->Init(isOwned, isClaimed, _chapterId, _collectionId);
}

// ---- taps; none counts while a chest opens ----
void CollectionDialog::OnClickChapter(int chapterId) {
    if (IsChestOpening() || chapterId == _chapterId) return;
    _chapterId = chapterId;
    for (auto& tab : chapterItems)
        if (tab->object->ActiveItself()) tab->Selected(tab->ChapterId() == chapterId);
    Send(GameEvents::PlaySound::Create(ButtonSound::SwitchButton));
    ShowChapter();
}

void CollectionDialog::OnClickCollection(int collectionId) {
    if (IsChestOpening() || collectionId == _collectionId) return;
    _collectionId = collectionId;
    Send(PalaceEvents::ClickPalaceCollectionItem::Create(collectionId));
    InitCollectionDetail();
}

// ---- chests ----
void CollectionDialog::InitChapterRewardProgress() {
    using Row = VTablePalaceChapter::Entry;
    auto chapter = VTableManager::GetPalaceChapterByID(_chapterId);
    const bool isExpired = Palaces::IsPalaceExpired(_palaceId);
    bool anyWaits = false;
    for (int i = 0; chapter && i < Row::CollectionNumCount; ++i)
        anyWaits |= Collection::Current().CanRewardChapterCollectionIdx(_chapterId, i);
    goProgress->SetActive(chapter &&
                          (isExpired ? anyWaits : !Collection::Current().IsChapterChestRewardAllClaimed(_chapterId)));
    if (!goProgress->ActiveItself()) return;
    const int owned = Collection::Current().OwnerCollectionCountByChapter(_chapterId);
    const int all = std::max(1, chapter->GetCollectionNumByIndex(Row::CollectionNumCount - 1));
    txtProgress->text = std::to_string(owned);
    imgProgress->fill = std::clamp(static_cast<float>(owned) / static_cast<float>(all), 0.f, 1.f);
    LayoutGroup::Settle(*goProgress);
    const float width = imgProgress->Rectangle().Size().x;
    for (int i = 0; i < std::min(Row::CollectionNumCount, progressChestItems.Count()); ++i) {
        const int wanted = chapter->GetCollectionNumByIndex(i);
        progressChestItems[i]->Init(owned >= wanted, Collection::Current().IsChapterCollectionIdxClaimed(_chapterId, i),
                                    _chapterId, i);
        progressChestItems[i]->object->position.x = width * (static_cast<float>(wanted) / static_cast<float>(all) - 1);
    }
}

ChestRewards::Items CollectionDialog::OpenChest(const Ref<PalaceCollectionChest>& chest, int chestId,
                                                const std::string& slot, const Callback<>& opened,
                                                const std::string& shareId) {
    const ChestRewards::Items items = ChestRewards::Draw({chestId});
    ChestRewards::GrantAndFlyAfter(this, items, slot);
    Send(GameEvents::PlaySound::Create("ui_daily_activity_open"));
    ++_openingChests;
    const Hold opening(own([this] { --_openingChests; }));
    PlayObjectAnimation(chest->object, "A_chest_click", [=] {
        opening.End();
        opened();
        auto dialog = VChestRewardDialog::Push();
        dialog->Init(items, {.slot = slot, .title = VTableManager::GetChestByID(chestId)->Title, .isGranted = true});
        if (shareId.empty()) return;
        dialog->ClosedEvent += loose([shareId] { Send(GameEvents::SharePalaceChapterCollection::Create(shareId)); });
    });
    return items;
}

// ---- where a piece is won ----
void CollectionDialog::OnClickAccess() {
    if (IsChestOpening()) return;
    constexpr int luckyDraw = 2, map = 3, jigsaw = 4;
    switch (VTableManager::GetPalaceCollectionByID(_collectionId)->GetType) {
        case luckyDraw: return GoToLuckyDraw();
        case map: return GoToMap();
        case jigsaw: return GoToJigsaw();
    }
}

void CollectionDialog::PopThen(const Action& go) { VUIManager::PopDialog(this, loose(go)); }

void CollectionDialog::GoToMap() {
    if (Palaces::GetMainPlaceDialogChapterId() == _chapterId) return OnClose();
    const int chapterId = _chapterId;
    auto isReady = [chapterId] { return Palaces::IsCurEnterResourceDownloadedOrReady(chapterId, false, false); };
    GoWhenDownloaded(isReady, own([this, chapterId] {
        if (gone()) return;
        PopThen([chapterId] {
            using namespace PalaceEvents;
            Send(EnterPalaceMain::Create(PalaceEnterReason::HOME, chapterId));
        });
    }));
}

void CollectionDialog::GoToLuckyDraw() {
    GoWhenDownloaded([] { return VLuckyDrawHelper::IsBundleReady(); }, own([this] {
        if (gone()) return;
        PopThen([] { VMainPalaceLuckyDrawDialog::Show(); });
    }));
}

void CollectionDialog::GoToJigsaw() {
    if (!VJigsawHelper::IsActivityOpen() || VJigsawHelper::IsJigsawFinish())
        return GameUtils::Prompt("TID_UI_PALACE_COLLECTION_GET_TYPE_TIP");
    GoWhenDownloaded([] { return VJigsawHelper::IsResourceReady(); }, own([this] {
        if (gone()) return;
        PopThen([] { VMainPalacePuzzleDialog::Show(); });
    }));
}
