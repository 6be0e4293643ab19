#include "game/activities/buttons/VMainEventPreNotifceDescDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/DialogColors.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainEventPreNotifceDescDialog, "Main_Event_Pre_Notice_Dialog");

std::string VMainEventPreNotifceDescDialog::ActivityTag() const {
    auto row = VTableManager::GetEventByID(_eventId);
    return row ? row->EventParam[0] : "";
}

void VMainEventPreNotifceDescDialog::Init(int eventId) {
    _eventId = eventId;
    auto row = VTableManager::GetEventByID(eventId);
    if (!row) return Log::Error("VMainEventPreNotifceDescDialog Init eventId:{0} entry is null", eventId);
    WearColors(*object, row->EventParam[0]);
    GameUtils::AssignRawImage(picture, "Icon/event_icon/" + row->BannerPreNotice);
    VLocalizeLabel::SetText(descLable, row->DescPreNotice);
    _loopCallback.Stop();
    _loopCallback = Repeat(0.5, [this] { return UpdateCountdown(); });
    UpdateCountdown();
}

bool VMainEventPreNotifceDescDialog::UpdateCountdown() {
    const int seconds = std::max(0, VActivityHelper::GetActivityIdStartCountdownPreNotice(_eventId));
    VLocalizeLabel::SetText(timeLable, "TID_CODE_EVENT_NOTICE", GameUtils::DurationToHMSOrDayUnified(seconds));
    return seconds < 1;
}

void VMainEventPreNotifceDescDialog::OnClose() {
    _loopCallback.Stop();
    Send(GameEvents::CheckShowNotificationDialog::Create(RequestNotificationType::EventPreNotice, {}));
    VGameDialogBase::OnClose();
}
