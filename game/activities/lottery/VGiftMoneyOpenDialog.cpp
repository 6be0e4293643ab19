#include "game/activities/lottery/VGiftMoneyOpenDialog.h"

#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/shell/start/VersionUpdate.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGiftMoneyOpenDialog, "Main_Event_Gift_Money_Open_Dialog");

void VGiftMoneyOpenDialog::Init(const List<Shared<VJson::reward>>& rewards) {
    const VLotteryData& record = VLotteryHelper::LotteryData();
    const bool isFirst = Preferences.GetInt(PrefKeyFirstOpen) == 0;
    Preferences.SetInt(PrefKeyFirstOpen, 1);
    reward->Init(rewards[0]->id, rewards[0]->count);
    const bool isInKind = VUserDataUtils::GetSubType(reward->ItemEntry) == VItemType::INKIND_CODE;
    if (isInKind)
        VLocalizeLabel::SetText(txtDescription,
                                isFirst ? "TID_CODE_GIFT_MONEY_REWARD_DESC3" : "TID_CODE_GIFT_MONEY_REWARD_DESC1",
                                *record.CdKey);
    else
        VLocalizeLabel::SetText(txtDescription,
                                isFirst ? "TID_CODE_GIFT_MONEY_REWARD_DESC4" : "TID_CODE_GIFT_MONEY_REWARD_DESC2");
    VLocalizeLabel::SetText(txtKoiKey, "TID_CODE_MY_LOTTERY_ID", *record.FinalId);
    goKoiKeyRoot->SetActive(isFirst);
    goOpened->SetActive(false);
}

void VGiftMoneyOpenDialog::OnClickOpen() {
    goClosed->SetActive(false);
    goOpened->SetActive(true);
    PlayObjectAnimation(goOpened, "Main_Event_Gift_Money_Open_click");
    PlaySound("ui_wheel_special");
}
