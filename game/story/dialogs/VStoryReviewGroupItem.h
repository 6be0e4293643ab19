#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "game/story/dialogs/VStoryReviewItem.h"
#include "game/tables/defs/VTableStoryReview.h"

// The tab of one chapter in the review.
class VStoryReviewGroupItem : public Component {
public:
    using Group = Row<VTableStoryReview::Entry>;

    void Init(Group group);
    Group ReviewGroup() const { return _reviewGroup; }
    static List<StoryReviewItemData> GetStories(Group group);  // those that can be seen come first
    static bool IsGroupUnlock(Group group);
    CLICK(ClickLocked);
    CLICK(ClickComing) { ClickLocked(); }

    NODE(::Toggle, Toggle);

private:
    NODE(Text, TxtTitle);
    NODE(Image, ImgIcon);
    NODE(SceneObject, LockObj, ComingObj);
    Group _reviewGroup;
};
