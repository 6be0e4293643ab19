#pragma once
#include "engine/ui/Text.h"
#include "game/runtime/VComponentBase.h"
#include "game/story/StoryRows.h"

struct StoryReviewItemData {
    StoryRow Entry;
    bool IsSide = false;
    int Order = 0;            // among the main stories, or the side ones; nobody reads it yet
    bool IsUnlocked() const;  // the player has seen what it tells again
};

// One story in the review.
class VStoryReviewItem : public VComponentBase {
public:
    void Init(StoryReviewItemData data);
    void Dispose() { _story = {}; }
    const StoryReviewItemData& Story() const { return _story; }
    void PlayOpenAnim(float delay);
    CLICK(OnClick);

private:
    static constexpr const char* ItemAppearName = "Main_Palace_Review_Story_Dialog_storyitem";

    NODE(Text, TxtTitle, TxtTitle2);
    NODE(SceneObject, MainFlag, SideFlag, LockObj, UnlockObj, Root);
    StoryReviewItemData _story;
    RoutineHandle _opening;
};
