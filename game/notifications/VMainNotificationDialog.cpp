#include "game/notifications/VMainNotificationDialog.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameConfig.h"
#include "game/tables/defs/VTableNotificationAccess.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainNotificationDialog, "Main_Notification_Dialog");

static int accessRowOf(RequestNotificationType type) {
    return type == RequestNotificationType::Hand ? 99 : static_cast<int>(type);
}

void VMainNotificationDialog::Init(RequestNotificationType type, Callback<> onClose) {
    _type = type;
    ClosedEvent += onClose;
    if (auto row = VTableManager::GetNotificationAccessByID(accessRowOf(type))) {  // else the template's own stay
        VLocalizeLabel::SetText(contentText, row->Desc);
        if (!row->Icon.empty() && row->Icon != "null")
            contentIcon->sprite =
                VResourceManagerEx::LoadImageOrRaw(VGameConfig::INPACK_NOTIFICATION_ICON_PATH + ("/" + row->Icon));
    }
    Send(GameEvents::BiNotificationAuth::Create(type, "start"));
}

void VMainNotificationDialog::OnClickRequest() {
    Send(GameEvents::HandleNotificationState::Create(_type));
    CloseDialog();
}
