#include "game/activities/quests/VMainDailyQuestRewardCollectDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "game/activities/achievements/VAchievementLogic.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/quests/VDailyTaskLogic.h"
#include "game/ads/VRvType.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/rewards/VCommonGetRewardFullDialog.h"

TYPE_NAME(VMainDailyQuestRewardCollectDialog, "VMainDailyQuestRewardCollectDialog");

bool VMainDailyQuestRewardCollectDialog::IsRvAvailable(Chest cfg) {
    return cfg->VideoDoubleRewards == 1 && GameUtils::CheckRvAvailable(VRvType::addDailyReward);
}

void VMainDailyQuestRewardCollectDialog::Init(Chest cfg) {
    _cfg = cfg;
    PlaySound("ui_daily_activity_reward");
    rvObj->SetActive(IsRvAvailable(cfg));
    ChestRewards::FillCells(VCommonGetRewardFullDialog::MergeList(ChestRewards::Of(cfg)), rewardTemplate,
                            rewardTemplate->object->Parent());
}

void VMainDailyQuestRewardCollectDialog::SetBlocksRayCast(bool isBlock) {
    object->GetOrAdd<CanvasGroup>()->blocksRaycasts = isBlock;
}

void VMainDailyQuestRewardCollectDialog::OnWatchVideo() {
    if (IsRvAvailable(_cfg))
        Send(GameEvents::VGA_TryShowRv::Create(VRvType::addDailyReward, {}));
    else
        GameUtils::Prompt("TID_UI_NO_VIDEO");
}

void VMainDailyQuestRewardCollectDialog::On(GameEvents::DailyTaskWatchVideoSuccess&) {
    Pay(true);
    for (const auto& cell : rewardTemplate->object->Parent()->GetBelow<VSimpleRewardItem>())
        cell->Init(cell->ItemId, cell->ItemNum * 2);
    btnsObj->SetActive(false);
    tapButton->SetActive(true);
}

void VMainDailyQuestRewardCollectDialog::Claim() {
    if (isClosing) return;
    SetBlocksRayCast(false);
    Pay(false);
    OnClose();
}

void VMainDailyQuestRewardCollectDialog::Pay(bool isDoubled) {
    if (std::exchange(_isPaid, true)) return;
    if (IsOfAchievements())
        Send(GameEvents::ClaimAchievementChest::Create(_cfg->Id, isDoubled));
    else
        Send(GameEvents::ClaimDailyTaskChest::Create(_cfg->Id, isDoubled));
}

// Also without a claim, or no chest would ever open again.
float VMainDailyQuestRewardCollectDialog::OnPop(Callback<> callback) {
    if (auto quests = VGameRuntime::GetLogic<VDailyTaskLogic>()) quests->OnClaimDialogClosed();
    if (auto achievements = VGameRuntime::GetLogic<VAchievementLogic>()) achievements->OnClaimDialogClosed();
    return VGameDialogBase::OnPop(std::move(callback));
}
