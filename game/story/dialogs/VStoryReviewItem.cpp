#include "game/story/dialogs/VStoryReviewItem.h"

#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/VStoryTriggerType.h"
#include "game/story/dialogs/VStoryReviewDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

using GameUtils::IsConfigStringNull;

bool StoryReviewItemData::IsUnlocked() const { return VUserData::Current()->IsStoryPassed(Entry->PreStoryId); }

void VStoryReviewItem::Init(StoryReviewItemData data) {
    _story = data;
    VLocalizeLabel::SetText(TxtTitle, data.Entry->GetReviewNameByIndex(0));
    std::string secondTitle = data.Entry->GetReviewNameByIndex(1);
    TxtTitle2->object->Parent()->SetActive(!IsConfigStringNull(secondTitle));
    if (!IsConfigStringNull(secondTitle)) VLocalizeLabel::SetText(TxtTitle2, secondTitle);
    MainFlag->SetActive(!data.IsSide);
    SideFlag->SetActive(data.IsSide);
    UnlockObj->SetActive(data.IsUnlocked());
    LockObj->SetActive(!data.IsUnlocked());
}

void VStoryReviewItem::PlayOpenAnim(float delay) {
    auto appear = [this] {
        Root->SetActive(true);
        PlayAnimation(ItemAppearName);
    };
    _opening.Stop();
    Root->SetActive(false);
    if (delay <= 0) return appear();
    _opening = Delay(delay, appear);
}

static bool isDownloaded(StoryRow story) {
    if (!IsConfigStringNull(story->BundleName))
        return VResourceManagerEx::IsLatestReady(VAssetBundleName(story->BundleName));
    return story->HouseId == -1 ||
           VResourceManagerEx::IsLatestReady(VAssetBundleName(Format("house_{0}", story->HouseId)));
}

static void playAgain(const std::string& storyId) {
    Send(GameEvents::TriggerStoryByStoryID::Create(storyId, loose([storyId](bool plays) {
        if (!plays) Log::Error("cant find story id:" + storyId);
    })));
}

void VStoryReviewItem::OnClick() {
    const StoryRow story = _story.Entry;
    if (!_story.IsUnlocked() || !isDownloaded(story)) return GameUtils::Prompt("TID_CODE_PALACE_LOCK_STORY_REVIEW");
    if (KindOf(story) == VStoryTriggerType::ReviewStory)  // any other plays only once
        VUIManager::PopDialog(VStoryReviewDialog::TemplateName, loose([story] { playAgain(story->Id); }));
}
