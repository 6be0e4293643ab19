#include "game/ads/RvTypeGem.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/ads/VGemAdHelper.h"
#include "game/ads/VMainVideoDialog.h"
#include "game/ads/VMainVideoRewardDialog.h"
#include "game/ads/VRvType.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"

int RvTypeGem::GetRewardNumber() const {
    if (!entry()) return 0;
    if (VGemAdHelper::IsConfigAvailable()) return VGemAdHelper::GetNextRewardNumber();
    int lastRung = 0;
    for (int rung = 0; rung < entry()->RewardParamCount; ++rung)
        if (GetRewardParam(rung) >= 1) lastRung = rung;
    return GetRewardParam(std::clamp(GetCurrentCount(), 0, lastRung));
}

int RvTypeGem::GetMaxCount() const {
    auto chain = VGemAdHelper::GetEntryForCurrentLevel();
    return chain ? chain->DailyNum : RvTypeBase::GetMaxCount();
}

// Where a row of ads_video_gem applies, a maximum of 0 allows no video; else it is no limit.
int RvTypeGem::GetRemainingCount() const {
    return VGemAdHelper::IsConfigAvailable() ? LeftOf(GetMaxCount()) : RvTypeBase::GetRemainingCount();
}

bool RvTypeGem::CanIncreaseCount() const {
    return VGemAdHelper::IsConfigAvailable() ? GetRemainingCount() > 0 : RvTypeBase::CanIncreaseCount();
}

void RvTypeGem::ShowUnasked(bool fromClickIcon, bool watchAgain) const {
    if (!IsAvailable()) return GameUtils::Prompt("TID_UI_NO_VIDEO");  // the next one may not be loaded yet
    VRvExtra extra;
    extra.fromClickIcon = fromClickIcon;
    extra.watchAgain = watchAgain;
    extra.rewardNumber = GetRewardNumber();
    Send(GameEvents::VGA_ShowRv::Create(rvType(), extra));
}

void RvTypeGem::HandlePreShowRv(const VRvExtra& extra) {
    Send<GameEvents::WatchGemRv>();
    const bool fromIcon = extra.fromClickIcon.value_or(false);
    if (fromIcon && autoShowNext()) return ShowUnasked(true, false);

    auto offer = VUIManager::PushDialog<VMainVideoDialog>("Main_Video_Dailog");
    offer->init(rvType(), GetUiIcon(), GetRewardNumber(), fromIcon && GetMaxCount() > 1, extra, GetButtonStr());
    if (!fromIcon) offer->SetManuallyCloseCallback([] { Send<GameEvents::RefuseGemRv>(); });
}

void RvTypeGem::HandlePreReward(ActiveRvInfo& video) {
    if (video.extra.autoShowTime.value_or(false)) Preferences.SetString(KEY_AUTO_SHOW_NEXT, "True");
    auto dialog = VUIManager::PushDialog<VMainVideoRewardDialog>("Main_Video_Reward_Dailog");
    dialog->init(rvType(), GetUiIcon(), video.extra.rewardNumber, GetRemainingCount() - 1);
    IncreaseCount();
    ChestRewards::FlyAfter(dialog, {FlyingReward::Grant(VItemType::GEM, video.extra.rewardNumber, "gem_reward_video")});
    Send<GameEvents::FinishGemRv>();
}

void RvTypeGem::HandleReward(ActiveRvInfo& video, bool watchAgain) {
    const bool fromIcon = video.extra.fromClickIcon.value_or(false);
    video.ResetRvInfo();
    if (!watchAgain) return;
    Send<GameEvents::WatchGemRv>();
    After(1, loose([this, fromIcon] { ShowUnasked(fromIcon, true); }));  // the kinds last as long as the program
}
