/*
 * Fills the dialog for one achievement and sends the claim for it after closing. Init looks up the
 * row by id and sets score, title, picture and chest contents from it. InitForFTE gets that id out
 * of a story's trigger and goes through Init as well, and OnClick claims the id that Init kept.
 */
#include "game/activities/achievements/VMainAchievementRewardDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/StoryRows.h"
#include "game/story/VStoryTriggerType.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainAchievementRewardDialog, "VMainAchievementRewardDialog");

void VMainAchievementRewardDialog::Init(int achievementId) {
    _achievementId = achievementId;
    auto row = VTableManager::GetAchievementByID(achievementId);
    // An id without a row, such as the -1 from InitForFTE, leaves the nodes as they are.
    if (!row) return;
    goAchievementScore->SetActive(row->RewardAchievement > 0);
    txtScore->text = Format("x{0}", row->RewardAchievement);
    VLocalizeLabel::SetText(txtTitle, row->Title);
    if (imgPic) imgPic->overrideSprite = VResourceManagerEx::LoadImageOrRaw(row->Pic);
    const auto chest = VTableManager::GetChestByID(row->RewardChest);
    ChestRewards::FillCells(VChestUtils::AllThatMayCome(chest), rewardTemplate, rewardGrid);
}

void VMainAchievementRewardDialog::InitForFTE(const std::string& storyId) {
    Log::Info("Debug log for MainAchievementReward: storyId = {0}", storyId);
    auto story = VTableManager::GetStoryByID(storyId);
    const bool namesOne = story && KindOf(story) == VStoryTriggerType::AchievementAcquired;
    Init(namesOne ? GameUtils::TryToConvertStringToInt(story->TriggerPara) : -1);
}

void VMainAchievementRewardDialog::OnClick() {
    // A second click during closing would add another handler and send the claim twice.
    if (isClosing) return;
    PlaySound("ui_achievement_click");
    ClosedEvent += loose([id = _achievementId] { Send(GameEvents::ClaimAchievement::Create(id)); });
    OnClose();
}
