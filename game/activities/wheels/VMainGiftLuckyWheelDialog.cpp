#include "game/activities/wheels/VMainGiftLuckyWheelDialog.h"

#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/activities/wheels/VMainGiftWheelRewardDialog.h"
#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VMainShopDialog.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainGiftLuckyWheelDialog, "Main_Gift_Wheel_Dialog");

using Gift = VGiftWheelHelper;

std::string VMainGiftLuckyWheelDialog::ActivityTag() const { return Gift::ActivityTag; }

// Spins that are left can still be used.
void VMainGiftLuckyWheelDialog::ShowNewPeriod() {
    if (IsTurning() || Gift::CanBeTurned()) return VBaseWheelDialog::ShowNewPeriod();
    VEventDialog::ShowNewPeriod();
}

void VMainGiftLuckyWheelDialog::Init(FindWheel findWheel, OpenScene openScene) {
    _openScene = openScene;
    Build(std::move(findWheel));
}

std::string VMainGiftLuckyWheelDialog::MainRewardInWords() {
    const VWheelData::Status status = Wheel()->GetWheelStatus();
    auto item = VTableManager::GetItemByID(status.mainRewardId);
    return item ? GameUtils::Localization(item->Title) + GameUtils::AmountOf(item, status.mainRewardCount) : "";
}

void VMainGiftLuckyWheelDialog::RefreshButtons() {
    const VGiftWheelData& record = Gift::GiftWheelData();
    const int left = Wheel()->LeftFreeTimes();
    VLocalizeLabel::SetText(btnOneText, left > 0 ? "TID_CODE_SPIN_ONE_TIME" : "TID_CODE_GO_SHOP");
    textLeftCount->text = std::to_string(left);
    VLocalizeLabel::SetText(textMainCountDesc, "TID_CODE_GIFT_SPIN_EXPLAIN_DESC",
                            Wheel()->WheelCfg()->MainRewardMax - Wheel()->TotalSpinCount(), MainRewardInWords());
    VLocalizeLabel::SetText(textMainPriceDesc, "TID_CODE_GIFT_SPIN_PROGRESS_TIPS",
                            record.YuanPerSpin() - record.YuanTowardsNext());
    wheelProgress->UpdateUi();
    chongzhiObj->SetActive(record.IsOpen());
    skipGo->SetActive(false);
}

// ---- a turn ----

void VMainGiftLuckyWheelDialog::OnClickSpin() {
    if (IsTurning()) return;
    if (Wheel()->LeftFreeTimes() > 0) return Spin(1);
    GoToShop();
}

void VMainGiftLuckyWheelDialog::OnClickMultipleSpin() {
    if (IsTurning()) return;
    if (Wheel()->LeftFreeTimes() < MULTIPLE_SPINS) return GameUtils::Prompt("TID_CODE_FIVE_GIFT_SPIN_TIPS");
    Spin(MULTIPLE_SPINS);
}

void VMainGiftLuckyWheelDialog::Spin(int count) {
    if (!Win(count, "gift_wheel", Price::FreeSpin)) return;
    _turned = 0;
    isSkipAnim = false;
    TurnToNext();
    skipGo->SetActive(count > 1);
}

void VMainGiftLuckyWheelDialog::TurnToNext() { TurnTo(_wheelRewardIndexs[_turned], _wheelRewardIndexs.Count() > 1); }

void VMainGiftLuckyWheelDialog::OnFinishSpin(int index) {
    rewardObjs[index]->PlayFinishAnim();
    const bool isLast = ++_turned == _wheelRewardIndexs.Count();
    if (isLast || isSkipAnim)
        ShowRewards();
    else
        TurnToNext();
}

void VMainGiftLuckyWheelDialog::ShowRewards() {
    PlaySound(_wheelRewardIndexs.Contains(VWheelUtils::MAIN) ? "ui_wheel_special" : "ui_wheel_stop");
    PlayAnimation("wheel_stop");
    skipGo->SetActive(false);
    auto dialog = VUIManager::PushDialog<VMainGiftWheelRewardDialog>("Main_Gift_Wheel_Reward_Dialog");
    dialog->Init(std::exchange(_wonRewards, {}), _wheelRewardIndexs);
    dialog->ClosedEvent += own([this] {
        if (!gone()) EndOfShow();
    });
}

void VMainGiftLuckyWheelDialog::EndOfShow() {
    if (!Gift::CanBeTurned()) {
        Delay(1, [this] { OnClose(); });
        return;
    }
    RefreshSlots(true);
    RefreshButtons();
    SetTurning(false);
}

// ---- ways out ----

void VMainGiftLuckyWheelDialog::GoToShop() {
    _openScene = OpenScene::FromNowhere;
    OnClose();
    if (VMainShopDialog::Show()) Send(BiEvents::VGB_SendBeginnerBi::Create("iap_shop"));
}

static void goBackToFestival() {
    if (!VGameRuntime::HasLoggedIn()) return GameUtils::Prompt("TID_CODE_FESTIVAL_NEED_NETWORK");
    if (!VFestivalHelper::IsResourceLoaded()) return GameUtils::Prompt("TID_UI_FESTIVAL_NOT_DOWNLOAD");
    auto festival = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::FestivalArtResId());
    if (festival && !festival->FestivalUi.empty()) VFestivalHelper::ShowFestivalUi(festival);
}

void VMainGiftLuckyWheelDialog::OnClose() {
    VBaseWheelDialog::OnClose();
    // Once: it may close by itself while it is closing.
    if (std::exchange(_openScene, OpenScene::FromNowhere) == OpenScene::FromFestivalDetail) goBackToFestival();
}

void VMainGiftLuckyWheelDialog::OnClickHelp() {
    auto help = VCommonMessageDialog::Show(false, true, {}, false, true);
    VLocalizeLabel::SetText(help->titleLabel, "TID_CODE_GIFT_SPIN_HELP_TITLE");
    VLocalizeLabel::SetText(help->messageLabel, "TID_CODE_GIFT_SPIN_DESC");
    help->buttonOne->SetActive(false);
}
