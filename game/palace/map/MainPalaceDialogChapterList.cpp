/*
 * Shows the progress of the chapter on the map and lets the player pick another one. Init sets the
 * main item and closes everything; a tap opens the list, which is filled anew at each opening from
 * the running chapters and the announced one. A tap on a running chapter closes the list, has its
 * resources verified and then asks the map to change, while the announced one opens its preview.
 * The ids for these steps are kept in the items, so an item must be refreshed before it is tapped.
 */
#include "game/palace/map/MainPalaceDialogChapterList.h"

#include "engine/ui/Button.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/map/IPalaceMap.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(MainPalaceDialogChapterList, "MainPalaceDialogChapterList");
TYPE_NAME(MainPalaceDialogChapterListItem, "MainPalaceDialogChapterListItem");

using Item = MainPalaceDialogChapterListItem;
using ChapterList = MainPalaceDialogChapterList;

// Items may lack any of the optional nodes, so a missing one is passed over.
static void showTag(const Ref<SceneObject>& node, bool isShown) {
    if (node) node->SetActive(isShown);
}

// ---- one chapter ----
void Item::Refresh(int palaceChapterId, ItemType type) {
    _palaceChapterId = palaceChapterId;
    if (auto row = VTableManager::GetPalaceChapterByID(palaceChapterId))
        VLocalizeLabel::SetText(title, row->ChapterTitle);
    auto chapter = VPalaceHelper::PalaceData().GetPalaceChapter(palaceChapterId);
    // The new mark is for entries of the list alone; the main item never carries it.
    showTag(newTag, type == OtherRunningItem && chapter && chapter->IsNew());
    showTag(preTag, type == PreviewsItem);
    // An announced chapter has no progress to show.
    if (type != PreviewsItem) UpdateLevelProgress();
}

void Item::RefreshOpenList(bool moreChapter, bool isOpen) {
    showTag(openList, moreChapter);
    if (openList) openList->rotation.z = isOpen ? 180 : 0;
    // Without other chapters the item cannot be tapped, as there would be nothing to open.
    if (auto button = object->Get<Button>()) button->interactable = moreChapter;
}

float Item::GetLevelProgress(int palaceChapterId) {
    const auto levels = VPalaceHelper::GetLevelCountByPalaceChapterId(palaceChapterId);
    auto& collection = VPalaceHelper::PalaceData().CollectionData;
    // Levels and collection pieces weigh the same: 8 of 20 levels and 2 of 5 pieces give 10 / 25 =
    // 0.4. A chapter with neither gives 0 instead of dividing by zero.
    const int all = levels.total + VPalaceCollectionData::AllCollectionCountByChapter(palaceChapterId);
    const int done = levels.passed + collection.OwnerCollectionCountByChapter(palaceChapterId);
    return all < 1 ? 0 : static_cast<float>(done) / static_cast<float>(all);
}

void Item::UpdateLevelProgress() {
    const float progress = GetLevelProgress(_palaceChapterId);
    // The text is rounded while the bar keeps the fraction: 1 of 3 reads 33% and fills a third.
    if (percent) percent->text = Format("{0}%", RoundToInt(progress * 100));
    if (percentValue) percentValue->fill = progress;
}

// ---- all of them ----
static bool hasMore(int shownChapterId) {
    // An announced chapter is enough, so the list may open with nothing but the preview in it.
    return !VPalaceHelper::RunningChapterIds(shownChapterId).empty() ||
           VPalaceHelper::PalaceData().GetPreNoticePalaceChapter();
}

void ChapterList::Wake() {
    _items.template_ = itemTemplate;
    _items.UseTemplate = false;
    Listen(_items.onInstantiate, [this](Ref<Item> item) {
        // Heard once for each created item. The id is read at the tap, because a cached item may
        // show another chapter by then.
        Listen(item->object->Get<Button>()->onClick, [this, item] { GoTo(item->PalaceChapterId()); });
    });
    Listen(previewsItem->object->Get<Button>()->onClick, [this] { ShowPreview(); });
}

// Runs at each chapter load, so it also closes a list or help that was still open.
void ChapterList::Init(int palaceChapterId, Ref<Palace::IPalaceMap> map) {
    _map = map;
    chapterListRoot->SetActive(false);
    backgroundClose->SetActive(false);
    tipsBubble->SetActive(false);
    tipsCatcher->SetActive(false);
    mainItem->Refresh(palaceChapterId, Item::MainItem);
    mainItem->RefreshOpenList(hasMore(palaceChapterId), false);
}

void ChapterList::UpdateProgress() {
    mainItem->UpdateLevelProgress();
    // Caches has no value before the first display. Hidden items are skipped, as opening the list
    // refreshes those it shows.
    for (auto& item : _items.Caches.value_or(List<Ref<Item>>()))
        if (item->object->ActiveItself()) item->UpdateLevelProgress();
}

void ChapterList::OnHelp() {
    constexpr double untilItIsRead = 5;
    tipsBubble->SetActive(true);
    tipsCatcher->SetActive(true);
    PlayObjectAnimation(tipsBubble, "A_qipao_appear");
    _tipsEnd = Delay(untilItIsRead, [this] { OnHelpTouch(); });
}

void ChapterList::OnHelpTouch() {
    // After a touch at 2 seconds the timer must not hide the bubble again at 5.
    _tipsEnd.Stop();
    // Goes at once, so the screen can be touched while the bubble is still fading.
    tipsCatcher->SetActive(false);
    PlayObjectAnimation(tipsBubble, "A_qipao_disappear", [this] { tipsBubble->SetActive(false); });
}

void ChapterList::SetChapterListVisible(bool isVisible) {
    const int shown = mainItem->PalaceChapterId();
    // Refuses only to open an empty list; closing goes through even if the other chapters have
    // ended meanwhile.
    if (isVisible && !hasMore(shown)) return;
    chapterListRoot->SetActive(isVisible);
    backgroundClose->SetActive(isVisible);
    mainItem->RefreshOpenList(hasMore(shown), isVisible);
    if (!isVisible) return;
    _items.Display(VPalaceHelper::RunningChapterIds(shown), itemTemplate->object->Parent(),
                   [](auto item, int chapterId, int) {
        item->Refresh(chapterId, Item::OtherRunningItem);
        return true;
    });
    auto announced = VPalaceHelper::PalaceData().GetPreNoticePalaceChapter();
    previewsItem->object->SetActive(bool(announced));
    if (announced) previewsItem->Refresh(announced->PalaceChapterId(), Item::PreviewsItem);
    previewsItem->object->SetSiblingIndex(-1);
    PlayObjectAnimation(chapterListContent, "A_qipao_appear");
}

void ChapterList::GoTo(int palaceChapterId) {
    SetChapterListVisible(false);
    auto go = [=, this] {
        // The resources may be ready only later, when this list is already gone; then nothing
        // changes.
        if (!gone()) VPalaceHelper::ToChapterNonCheck(palaceChapterId, _map);
    };
    VPalaceHelper::VerifyChapterResources(palaceChapterId, own(go), {});
}

void ChapterList::ShowPreview() {
    SetChapterListVisible(false);
    // Hiding the list leaves the ids in its items, so both can still be read here.
    VPalaceDialogHelper::ShowChapterPreviewsDialogs(previewsItem->PalaceChapterId(), mainItem->PalaceChapterId(), _map);
}
