#include "game/ads/VRvGiftMoneyComp.h"

#include "game/account/VChannelInfo.h"
#include "game/activities/lottery/VGiftMoneyOpenDialog.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VRvGiftMoneyComp, "VRvGiftMoneyComp");

RvStatusButton::Texts VRvGiftMoneyComp::StatusTexts() const {
    return {"TID_CODE_EXTRA_GIFT_MONEY", "TID_CODE_GIFT_MONEY_LOADING", "TID_CODE_GIFT_MONEY_VIDEO_CD_DESC",
            "TID_CODE_GIFT_MONEY_VIDEO_LOADING_DESC"};
}

VRvStatus VRvGiftMoneyComp::CurrentStatus() {
    if (!VChannelInfo::HaveAds()) return RvStatus::NoRv;
    if (!HasViewsLeft()) return RvStatus::NoRemain;
    const VLotteryData& lottery = *VUserData::Current()->LotteryData;
    const double left =
        VGameRuntime::GameConfig()->GiftMoneyVideoCd - (VTimeUtils::GetNormalRefreshTime() - lottery.LastLotteryDate);
    _countdown = RoundToInt(std::max(left, 0.0));
    return lottery.HasChanceNow() ? StatusOfVideo() : RvStatus::Cooldown;
}

static void showLotteryDraw(bool isDrawn, List<Shared<VJson::reward>> rewards, bool) {
    if (!isDrawn) return;
    if (auto dialog = VUIManager::PushDialogIfNotExist<VGiftMoneyOpenDialog>("Main_Event_Gift_Money_Open_Dialog"))
        dialog->Init(std::move(rewards));
}

VRvExtra VRvGiftMoneyComp::GetExtra() const {
    VRvExtra extra;
    extra.rewarded = [](bool watched) {
        if (watched) Send(GameEvents::CommitALottery::Create(&showLotteryDraw));
    };
    return extra;
}
