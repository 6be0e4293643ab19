#include "game/activities/lottery/VGiftMoneyKoiRewardDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VGiftMoneyKoiRewardDialog, "Main_Event_Gift_Money_Koi_Reward_Dialog");

void VGiftMoneyKoiRewardDialog::Init(bool isKoi) {
    goKoi->SetActive(isKoi);
    goNormal->SetActive(!isKoi);
    compRewardTemplate->object->SetActive(false);
    VLotteryData& record = VLotteryHelper::LotteryData();
    const bool isSeen = record.HasFinalResult;
    record.HasFinalResult = true;
    if (isKoi) Send<GameEvents::MailFetchFromServer>();  // the great prize comes by mail
    if (!isSeen && !isKoi) GrantPresent();
}

void VGiftMoneyKoiRewardDialog::GrantPresent() {
    const auto items = ChestRewards::Draw({VGameRuntime::GameConfig()->KoiJoinReward});
    ChestRewards::FlyAfter(this, ChestRewards::Grant(items, "pop_up"));
    ChestRewards::FillCells(items, compRewardTemplate, rtfRewardRoot);
}

void VGiftMoneyKoiRewardDialog::OnClose() {
    if (auto packets = VUIManager::FindDialogByName("Main_Event_Gift_Money_Dialog")) packets->CloseDialog();
    CloseDialog();
}
