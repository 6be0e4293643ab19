#include "game/activities/weekly/VMainWeeklyChallengeMoveRecoverPurchaseDialog.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/VMainShopDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainWeeklyChallengeMoveRecoverPurchaseDialog, "Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");

void VMainWeeklyChallengeMoveRecoverPurchaseDialog::Start() {
    Listen<ChallengeProps::StepLeft>([this](auto& e) {
        if (e.isInRecovery)
            Refresh();
        else
            VUIManager::PopDialog(this);
    });
    Repeat(1, [this] { Refresh(); });
    Refresh();
}

void VMainWeeklyChallengeMoveRecoverPurchaseDialog::Refresh() {
    const auto& config = VGameRuntime::GameConfig();
    _curGem = VChallengeHelper::GetCurrentRcvGem();
    stepLabel->text = Format("+{0}", config->WeeklyChMovesRcvNum);
    priceLabel->text = std::to_string(_curGem);
    VLocalizeLabel::SetText(txtRVRewardTime, "TID_CODE_MOVE_TIME_DECREASE",
                            config->ExchangeRvSec / VTimeUtils::One_Hour_Second);
    const bool hasVideo = Ask<GameEvents::VGA_CheckRvAvailability>(VRvType::resetWeeklyCh);
    goRV->SetActive(hasVideo);
    VLocalizeLabel::SetText(desc, hasVideo ? "TID_CODE_MOVE_RECOVER_DESC_1" : "TID_CODE_MOVE_RECOVER_DESC_2");
}

void VMainWeeklyChallengeMoveRecoverPurchaseDialog::OnBuy() {
    auto answered = [this](bool paid) {
        if (paid && !gone()) VUIManager::PopDialog(this);
    };
    Send(GameEvents::ChallengeBuyStep::Create(_curGem, own(answered), {}));
}

void VMainWeeklyChallengeMoveRecoverPurchaseDialog::OnRV() {
    Send(GameEvents::VGA_ShowRv::Create(VRvType::resetWeeklyCh, {}));
}

void VMainWeeklyChallengeMoveRecoverPurchaseDialog::OnGem() { VMainShopDialog::Show(); }
