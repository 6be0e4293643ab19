#include "game/shell/settings/VMainRequestDialog.h"

#include "game/platform/VPlatformUtils.h"

TYPE_NAME(VMainRequestDialog, "Main_Request_Dialog");

void VMainRequestDialog::OnClose() {
    Send<GameEvents::StopNetworkAccessibity>();
    CloseDialog();
}

void VMainRequestDialog::OnClickOpenSetting() {
    OnClose();
    VPlatformUtils::Instance().OpenNotificationSettings();  // that page has all permissions of the game
}
