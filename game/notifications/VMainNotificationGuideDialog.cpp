#include "game/notifications/VMainNotificationGuideDialog.h"

#include "game/platform/VPlatformUtils.h"

TYPE_NAME(VMainNotificationGuideDialog, VMainNotificationGuideDialog::TemplateName);

void VMainNotificationGuideDialog::Init(RequestNotificationType type) {
    _type = type;
    Send(GameEvents::BiNotificationAuth::Create(type, "teaching"));
}

void VMainNotificationGuideDialog::OnClickJump() {
    Send(GameEvents::BiNotificationAuth::Create(_type, "jump"));
    CloseDialog();
    VPlatformUtils::Instance().OpenNotificationSettings();
}
