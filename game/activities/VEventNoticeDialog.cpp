#include "game/activities/VEventNoticeDialog.h"

#include "game/activities/VActivityHelper.h"

void VEventNoticeDialog::Start() {
    Listen<EventBase::UpdateState>([this](auto& e) {
        if (e.activityTag == ActivityTag() && e.State == EventState::Close) CloseDialog();
    });
    if (TxtTime) TxtTime->Init([tag = ActivityTag()] { return VActivityHelper::GetActivityEndCountdown(tag); });
}
