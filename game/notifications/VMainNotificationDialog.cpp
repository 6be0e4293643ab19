#include "game/notifications/VMainNotificationDialog.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameConfig.h"
#include "game/tables/defs/VTableNotificationAccess.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainNotificationDialog, VMainNotificationDialog::TemplateName);

static int accessRowOf(RequestNotificationType type) {
    constexpr int rowOfSettings = 99;
    return type == RequestNotificationType::Hand ? rowOfSettings : static_cast<int>(type);
}

void VMainNotificationDialog::Init(RequestNotificationType type, Callback<> onClose) {
    _type = type;
    ClosedEvent += onClose;
    // Without a row the template's own text and icon stay.
    if (auto row = VTableManager::GetNotificationAccessByID(accessRowOf(type))) {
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
