#include "game/account/dialogs/VMainPlayerCardNoticeDialog.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMainPlayerCardNoticeDialog, "Main_Player_Card_Notice_Dialog");

void VMainPlayerCardNoticeDialog::Start() {
    txtGemNum->text = GameUtils::FormatX(VGameRuntime::GameConfig()->MobileBindRewardGem);
}

void VMainPlayerCardNoticeDialog::OnClickMobileLogin() {
    if (!Application::hasNetwork) return GameUtils::Prompt("TID_UI_MOBILE_CHECK_OFFLINE_TIPS");
    Send<GameEvents::ShowPlayerCardDialog>();
    CloseDialog();
}
