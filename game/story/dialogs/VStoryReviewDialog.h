// Lets the player see the stories of the palace again: a tab for each chapter.
#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/story/dialogs/VStoryReviewGroupItem.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/scroll/VScrollViewUtils.h"
#include "game/ui/widgets/ComponentEasyCache.h"
#include "game/ui/widgets/TabControl.h"

class VStoryReviewDialog : public VGameDialogBase {
public:
    using Group = VStoryReviewGroupItem::Group;
    static constexpr const char* TemplateName = "Main_Palace_Review_Story_Dialog";
    static List<Group> ReviewGroups();

    void Init(int tabIndex = -1, std::string storyId = {});  // -1: the latest chapter that has something to see
    void InitForFTE(const std::string& storyId) override;    // where that story is

private:
    static constexpr float AnimInterval = 0.15f;

    void Wake() override;
    static int GetLatestUnlockIndex();
    void OnSelectChanged(int tabIndex);
    void RefreshStoryItems(const List<StoryReviewItemData>& stories);
    void ScrollToStory(const std::string& storyId);
    void RefreshStoryBg(const std::string& background);

    NODE(VStoryReviewGroupItem, ToggleTemplate);
    NODE(VStoryReviewItem, ItemTemplate);
    NODE(TabControl, Tabs);
    NODE(common::ui::VScrollViewUtils, Scroll);
    NODE(SceneObject, BackRoot);
    NODE(CanvasGroup, ForeRoot);  // the new background fades in over the old

    ComponentEasyCache<VStoryReviewGroupItem, Group> ReviewTabs;
    ComponentEasyCache<VStoryReviewItem, StoryReviewItemData> Items;
    Ref<SceneObject> CurBg;
    std::string _curBg;
    std::string _storyId;  // to scroll to
    int _lastIndex = -1;
    bool _firstShow = false;
};
