#include "game/shop/VMainSpecialNoShopDialog.h"

#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMainSpecialNoShopDialog, "Main_Special_Noshop_Dialog");

static void pushNotice(bool isFirstTime) {
    VUIManager::PushDialog<VMainSpecialNoShopDialog>("Main_Special_Noshop_Dialog")->Init(isFirstTime);
}

void VMainSpecialNoShopDialog::ShowDialogFromMain() {
    if (!VGameRuntime::HasLoggedIn()) return GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    const LocalDate now = LocalDate::Now();
    if (LocalDate::Of(PhoneTime(Preferences.GetInt(KEY_OPENED_TIME))).Date() == now.Date())
        return PushFollowingDialog();
    Preferences.SetInt(KEY_OPENED_TIME, PhoneTime::Of(now).Number());
    Preferences.Save();
    pushNotice(true);
}

void VMainSpecialNoShopDialog::ShowDialogFromGame() {
    if (!VGameRuntime::HasLoggedIn()) return GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    pushNotice(false);
}

void VMainSpecialNoShopDialog::OnDisappearFinished() {
    VGameDialogBase::OnDisappearFinished();
    if (isFirstTimePopup) PushFollowingDialog();
}

void VMainSpecialNoShopDialog::PushFollowingDialog() {
    if (Ask<GameEvents::VGA_CheckRvAvailability>(VRvType::gem)) {
        VRvExtra extra;
        extra.fromClickIcon = true;
        Send(GameEvents::VGA_TryShowRv::Create(VRvType::gem, extra));
    } else if (VGameRuntime::HasLoggedIn()) {
        Send<GameEvents::ShowDailyTaskDialog>();
    }
}
