// Tells what notifications are good for just now, and asks for the permission.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainNotificationDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Notification_Dialog";

    void Init(RequestNotificationType type, Callback<> onClose);  // called however the dialog closes
    CLICK(OnClickRequest);

private:
    NODE(Image, contentIcon);
    NODE(Text, contentText);
    RequestNotificationType _type{};
};
