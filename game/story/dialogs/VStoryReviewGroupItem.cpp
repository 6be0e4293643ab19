#include "game/story/dialogs/VStoryReviewGroupItem.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

void VStoryReviewGroupItem::Init(Group group) {
    enum { Announced, Opened };
    _reviewGroup = group;
    VLocalizeLabel::SetText(TxtTitle, group->ReviewGroupName);
    ImgIcon->sprite = VResourceManagerEx::LoadImageOrRaw(group->ReviewGroupIcon);
    ImgIcon->object->SetActive(group->UnopenChapter != Announced);
    ComingObj->SetActive(group->UnopenChapter == Announced);
    LockObj->SetActive(group->UnopenChapter == Opened && !IsGroupUnlock(group));
    Toggle->interactable = !LockObj->ActiveItself() && !ComingObj->ActiveItself();
}

List<StoryReviewItemData> VStoryReviewGroupItem::GetStories(Group group) {
    List<StoryReviewItemData> stories;
    auto add = [&](const auto& cells, bool isSide) {
        for (int order = 0; order < std::ssize(cells); ++order)
            if (StoryRow story = VTableManager::GetStoryByID(cells[order])) stories.push_back({story, isSide, order});
    };
    add(group->ReviewStory, false);
    add(group->ReviewSideStory, true);
    std::ranges::stable_partition(stories, &StoryReviewItemData::IsUnlocked);
    return stories;
}

bool VStoryReviewGroupItem::IsGroupUnlock(Group group) {
    return std::ranges::any_of(GetStories(group), &StoryReviewItemData::IsUnlocked);
}

void VStoryReviewGroupItem::ClickLocked() { GameUtils::Prompt("TID_CODE_PALACE_LOCK_CHAPTER_REVIEW"); }
