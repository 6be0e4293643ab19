#include "game/activities/VEventNoticeDialog.h"

#include "game/activities/VActivityHelper.h"

void VEventNoticeDialog::Start() {
    if (TxtTime) TxtTime->Init([tag = ActivityTag()] { return VActivityHelper::GetActivityEndCountdown(tag); });
}
