#include "game/story/dialogs/VStoryReviewDialog.h"

#include "engine/motion/Tween.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/VPath.h"
#include "game/tables/queries/Search.h"

TYPE_NAME(VStoryReviewDialog, VStoryReviewDialog::TemplateName);

List<VStoryReviewDialog::Group> VStoryReviewDialog::ReviewGroups() {
    return SortedBy(&VTableStoryReview::Entry::ReviewGroupOrder, Where(VTableManager::GetStoryReview().entries));
}

void VStoryReviewDialog::Wake() {
    std::string path = VPath::GetCombinePath({VPalaceDialogHelper::PalaceDialogPathPrefix(), TemplateName});
    Send(GameEvents::RegisterDialogBundleNameForStoryTrigger::Create(TemplateName, path, true));
    ReviewTabs.template_ = ToggleTemplate;
    Items.template_ = ItemTemplate;
    ReviewTabs.UseTemplate = Items.UseTemplate = false;
    Listen(Tabs->SelectChanged, [this](int tabIndex) { OnSelectChanged(tabIndex); });
}

void VStoryReviewDialog::InitForFTE(const std::string& storyId) {
    const List<Group> groups = ReviewGroups();
    for (int index = 0; index < groups.Count(); ++index)
        for (const StoryReviewItemData& story : VStoryReviewGroupItem::GetStories(groups[index]))
            if (story.Entry->Id == storyId) return Init(index, storyId);
    Init();
}

void VStoryReviewDialog::Init(int tabIndex, std::string storyId) {
    PlaySound("palace_story_review_open");
    _firstShow = true;
    _storyId = std::move(storyId);
    Tabs->Toggles.clear();
    ReviewTabs.Display(ReviewGroups(), Tabs->object, [this](auto tab, const Group& group, int) {
        tab->Init(group);
        tab->Toggle->isOn = false;  // its template was the only tab, and so chosen
        Tabs->Toggles.push_back(tab->Toggle);
        return true;
    });
    if (Tabs->Toggles.empty()) return;
    Tabs->RefreshGroup();
    Tabs->SetSelect(tabIndex == -1 ? GetLatestUnlockIndex() : tabIndex);
}

int VStoryReviewDialog::GetLatestUnlockIndex() {
    const List<Group> groups = ReviewGroups();
    int index = groups.Count() - 1;
    while (index > 0 && !VStoryReviewGroupItem::IsGroupUnlock(groups[index])) --index;
    return index;
}

void VStoryReviewDialog::OnSelectChanged(int tabIndex) {
    if (std::exchange(_lastIndex, tabIndex) == tabIndex) return;
    PlaySound("palace_story_review_change");
    Group group = ReviewTabs.GetActiveComponent()[tabIndex]->ReviewGroup();
    RefreshStoryItems(VStoryReviewGroupItem::GetStories(group));
    if (!GameUtils::IsConfigStringNull(group->ReviewGroupBackground))
        RefreshStoryBg(
            VPath::GetCombinePath({VPalaceDialogHelper::PalaceTemplatesPath(), group->ReviewGroupBackground}));
}

// The stories appear one after the other, ever faster.
void VStoryReviewDialog::RefreshStoryItems(const List<StoryReviewItemData>& stories) {
    constexpr float staggered = 7;
    float delay = std::exchange(_firstShow, false) ? 0.42f : 0;
    Items.Display(stories, ItemTemplate->object->Parent(), [&](auto item, const StoryReviewItemData& story, int index) {
        item->Init(story);
        item->PlayOpenAnim(delay);
        delay += AnimInterval * (1 - Clamp01(static_cast<float>(index + 1) / staggered));
        return true;
    });
    for (int spare = stories.Count(); spare < Items.Caches->Count(); ++spare) (*Items.Caches)[spare]->Dispose();

    if (_storyId.empty()) return Scroll->SetContentPosition({});
    ScrollToStory(std::exchange(_storyId, {}));
    Send(GameEvents::SetBlockStory::Create(false));  // the story that led here had set it
}

void VStoryReviewDialog::ScrollToStory(const std::string& storyId) {
    constexpr int shownBefore = 3;
    const auto items = Items.GetActiveComponent();
    for (int index = shownBefore + 1; index < items.Count(); ++index) {
        if (items[index]->Story().Entry->Id != storyId) continue;
        Delay(0, [this, first = items[index - shownBefore], start = items.front()] {  // by then they are laid out
            Scroll->ScrollTo(first->object->WorldPosition() - start->object->WorldPosition());
        });
    }
}

void VStoryReviewDialog::RefreshStoryBg(const std::string& background) {
    if (background == _curBg) return;
    auto fresh = VResourceManager::CreateSync<SceneObject>(background, ForeRoot->object);
    if (!fresh) return;
    _curBg = background;
    GameUtils::RemoveAllChildren(BackRoot);
    if (Ref<SceneObject> old = std::exchange(CurBg, fresh)) old->SetParent(BackRoot);
    ForeRoot->alpha = 0;
    Tween::KillOn(ForeRoot);
    Tween::Alpha(ForeRoot, 1, 0.3f);
}
