#include "game/ads/VRvGiftMoneyComp.h"

#include "game/account/VChannelInfo.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VRvGiftMoneyComp, "VRvGiftMoneyComp");

RvStatusButton::Texts VRvGiftMoneyComp::StatusTexts() const {
    return {"TID_CODE_EXTRA_GIFT_MONEY", "TID_CODE_GIFT_MONEY_LOADING", "TID_CODE_GIFT_MONEY_VIDEO_CD_DESC",
            "TID_CODE_GIFT_MONEY_VIDEO_LOADING_DESC"};
}

RvStatusButton::State VRvGiftMoneyComp::CurrentState() {
    if (!VChannelInfo::HaveAds()) return {RvStatus::NoRv};
    if (!HasViewsLeft()) return {RvStatus::NoRemain};
    const VLotteryData& lottery = *VUserData::Current()->LotteryData;
    if (lottery.HasChanceNow()) return {StatusOfVideo()};
    return {RvStatus::Cooldown, std::max(0, lottery.RvCooldown())};
}

VRvExtra VRvGiftMoneyComp::GetExtra() const {
    VRvExtra extra;
    extra.rewarded = [](bool watched) {
        if (!watched) return;
        VLotteryData& lottery = *VUserData::Current()->LotteryData;
        lottery.OwedDraws += 1;
        Send(GameEvents::CommitALottery::Create(loose([](bool isDrawn, auto, bool) {
            if (!isDrawn) GameUtils::Prompt("TID_UI_GIFT_MONEY_NO_INTERNET");  // he keeps the draw
        })));
    };
    return extra;
}
