// Chests on the map, the section behind one, and the end of a chapter.
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/MainPalaceChapterEndDialog.h"
#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"
#include "game/palace/map/PalaceMapImplement.h"
#include "game/palace/map/PalaceMapNode.h"
#include "game/palace/map/PalaceMapScroll.h"
#include "game/tables/defs/VTablePalaceSection.h"

namespace Palace {
using Implement = PalaceMapImplement;
using Map = Implement::Map;
using Helper = VPalaceHelper;
using Node = PalaceMapNode;

// ---- the next section ----
// Its places come out one after the other, and the view follows them.
static Routine showNextSectionNodes(Map map) {
    const int chapterId = map->PalaceChapterId();
    // Read after OnPalaceEventOnOpenChest has opened the chest, so this is the section to bring
    // out. Section 3 is read with index 2.
    const int section = Helper::Progress().GetActivatedMainLevel(chapterId)->sectionIndex();
    auto chapter = VTableManager::GetPalaceChapterByID(chapterId);
    auto row = VTableManager::GetPalaceSectionByID(chapter->GetSectionByIndex(section - 1));
    if (!row) co_return;  // that was the last one
    PalaceMapScroll& scroll = *map->Map();
    PlayMapSound("palace_map_new_section");
    scroll.OpenGates(chapterId, true);
    const NodeIndexKey first{section, 1, -1, -1};
    Helper::Progress().EraseNewestFlags(chapterId, first);
    // Grows by one interval for each node found: with 0.3 and four levels they start at 0, 0.3,
    // 0.6 and 0.9, and the chest at 1.2. A level without a node leaves no gap.
    float delay = 0;
    for (int level = 1; level <= row->SectionLevelCount; ++level) {
        auto node = row->GetSectionLevelByIndex(level - 1) > 0 ? map->NodeAt({section, level, -1, -1}) : nullptr;
        if (!node) continue;
        node->ComeOut(delay, Node::AnimMainAppear, Node::AnimMainIdle);
        delay += scroll.OpenChestShowNextSectionNodeIntervalTime;
    }
    if (auto chest = row->SectionChest > 0 ? map->NodeAt({section, -1, -1, 1}) : nullptr)
        chest->ComeOut(delay, Node::AnimChestAppear);
    // The view need not wait for the last node: of a delay of 1.2 and a wait of 0.5 it takes 0.5,
    // but a short section with 0.3 takes 0.3.
    co_await Seconds(std::min(delay, scroll.OpenChestShowNextSectionNodeCameraWaitTime));
    co_await map->ScrollTo(first, map->Map()->OpenChestShowNextSectionNodeCameraMoveTime);
}

// ---- a chest ----
static Routine showChest(Map map, NodeIndexKey key, Ref<VGameDialogBase> rewards, Hold input) {
    // Kept over the wait below. A change of chapter stops this routine before it destroys the
    // nodes.
    auto node = map->NodeAt(key);
    // The Ref turns empty when the reward dialog is gone, and only then does the map go on.
    co_await Until([rewards] { return !rewards; });
    node->Refresh();
    node->PlayAnim(Node::AnimChestFadeIn);
    // A side line's chest ends with its own animation; a section's chest also brings out the next
    // section.
    if (key.IsMainChest()) {
        co_await Seconds(map->Map()->WaitTimeAfterOpenMainChestCompleted);
        co_await showNextSectionNodes(map);
    }
    // For a section's chest touches come back only after the view has reached the new places.
    input.End();
}

// The contents are granted in this very call: what is shown then may be cut off.
void Implement::OnPalaceEventOnOpenChest(const Map& map, const NodeKey& key) {
    const NodeIndexKey place = key.indexKey;
    auto node = map->NodeAt(place);
    // The node is tested first, so a chest that the map lacks is not opened in the progress. If
    // OpenChest says no, nothing is drawn or shown.
    if (!node || !Helper::Progress().OpenChest(key.palaceChapterId, place.sectionIndex, place.mainIndex)) return;
    PlayMapSound("palace_map_chest_open");
    node->Refresh();
    node->PlayAnim(Node::AnimChestOpen);
    // The section chest of chapter 3 gives palace_level_main_3, a side line's chest
    // palace_level_extra_3.
    const std::string slot =
        Format(place.IsMainChest() ? "palace_level_main_{0}" : "palace_level_extra_{0}", key.palaceChapterId);
    const ChestRewards::Items items = ChestRewards::Draw({key.chestId});
    auto rewards = VMainPalaceChestRewardDialog::ShowPalaceChestDialog(
        {.slot = slot,
         .drawn = items,
         .chest = place.IsMainChest() ? PalaceChestOfMap::OfSection : PalaceChestOfMap::OfSideLine});
    ChestRewards::Report(slot, key.chestId, items);
    // The chapter list counts its progress anew on this event, so it follows OpenChest.
    Send<PalaceEvents::OpenPalaceSectionChest>();
    // The hold is taken in this call and travels with the routine, so there is no moment for a
    // touch in between.
    map->StartRoutine(showChest(map, place, rewards, map->TakeInput()));
}

// ---- the end of the chapter ----
static bool isComplete(int chapterId) {
    // A chapter without an activated level counts as not complete, and may therefore be offered.
    auto main = Helper::Progress().TryGetActivatedMainLevel(chapterId);
    return main && Helper::IsPastTheEnd(chapterId, main->ToNodeIndexKey());
}

using EndDialog = MainPalaceChapterEndDialog;
static constexpr const char* END_TITLE = "TID_UI_PALACE_CHAPTER_END_TITLE";

static void praiseForAll(const Ref<EndDialog>& dialog, int chapters, const Callback<>& close) {
    // The count includes the chapter just ended. With four in the season, three give the second
    // text and four the third.
    const bool isWholeSeason = chapters >= VTablePalace::Entry::ChapterCount;
    dialog->Init(END_TITLE, isWholeSeason ? "TID_CODE_PALACE_CHAPTER_END_DESC_3" : "TID_CODE_PALACE_CHAPTER_END_DESC_2",
                 "TID_CODE_PALACE_OK", close);
}

static void offerChapter(const Ref<EndDialog>& dialog, int chapterId, const Map& map, const Callback<>& close) {
    // Runs once the resources are verified, maybe after the dialog has gone; then only close is
    // left, which does nothing by itself.
    Callback<> go = loose([=] {
        if (dialog) {
            // Has to be added before close is called, since closing is what sets off the change of
            // chapter.
            dialog->ClosedEvent += loose([=] { Helper::ToChapterNonCheck(chapterId, map); });
            // The queue is not called back, and shows nothing more: that chapter has its own news, after its story.
            dialog->getDelayTimePopCallBack = [](Callback<>) {};
        }
        close();
    });
    dialog->Init(END_TITLE, "TID_CODE_PALACE_CHAPTER_END_DESC_1", "TID_UI_GOTO",
                 loose([=] { Helper::VerifyChapterResources(chapterId, go, close); }));
}

Ref<VGameDialogBase> Implement::OnTryPopChapterEndDialog(const Map& map) {
    const int chapterId = map->PalaceChapterId();
    auto chapter = VTableManager::GetPalaceChapterByID(chapterId);
    // Null tells the caller that there is nothing to show: the end was shown before, or the
    // chapter is not complete.
    if (Helper::Progress().ChapterEndIsPopped(chapterId) || !isComplete(chapterId) || !chapter) return nullptr;
    auto dialog = VPalaceDialogHelper::PushChapterDialog<EndDialog>(chapterId, chapter->ChapterEndDialog);
    Callback<> close = loose([dialog] {
        if (dialog) dialog->OnClose();
    });
    const List<int> others = Helper::RunningChapterIds(chapterId);
    // Takes the first one not complete: of chapters 2 and 3 with only 2 done it offers 3. With
    // both done there is none, and three chapters are praised.
    auto unfinished = std::ranges::find_if_not(others, &isComplete);
    if (unfinished == others.end())
        praiseForAll(dialog, 1 + others.Count(), close);
    else
        offerChapter(dialog, *unfinished, map, close);
    // Marked only when the dialog has been filled; from now on this method returns null for the
    // chapter.
    Helper::Progress().SetChapterEndPopped(chapterId, 1);
    return dialog;
}
}  // namespace Palace
