// Shows the way to the system's settings, once the system asks no more.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainNotificationGuideDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Notification_Guide_Dialog";

    void Init(RequestNotificationType type);
    CLICK(OnClickJump);

private:
    RequestNotificationType _type{};
};
