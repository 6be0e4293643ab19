#include "game/activities/beginner/VMainBeginnerEventItem.h"

#include "game/activities/beginner/VMainBeginnerEventDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VMainBeginnerEventItem, "VMainBeginnerEventItem");

using Events = VBeginnerEventHelper;
using Item = VMainBeginnerEventItem;

void Item::Init(Events::Entry event) {
    _beginnerEntry = event;
    const VActivityState state = Events::GetBeginnerEventState(event->Id);
    goNotYetCome->SetActive(state == VActivityState::NotYetCome);
    goRunning->SetActive(state == VActivityState::Running);
    goExpired->SetActive(state == VActivityState::Expired);
    VLocalizeLabel::SetText(txtTitle, event->Title);
    imgIcon->sprite = event->Icon;
    ShowWithoutColours(imgIcon, state == VActivityState::Expired);
    ShowCountdown(state);
}

// What is said of one that has still to come: roughly when the one before it ends.
static std::pair<const char*, int> untilItBegins(Events::Entry event) {
    constexpr int hour = VTimeUtils::One_Hour_Second;
    if (VUserData::Current()->GetLevel() < event->Level) return {"TID_CODE_BEGINNER_EVENT_LEVEL", event->Level};
    if (Events::GetBeginnerEventState(event->PreEvent) == VActivityState::NotYetCome)
        return {"TID_CODE_BEGINNER_EVENT_UNLOCK", 0};
    if (!Events::HasRunningBeginnerEvent()) return {"TID_CODE_BEGINNER_EVENT_SOON", 0};
    const int left = Events::GetCurrentEventCountdown();
    const LocalDate now = LocalDate::Now();
    const double days = (now.AddSeconds(left).Date() - now.Date()) / VTimeUtils::One_Day_Second;
    if (days < 1) return {left >= hour ? "TID_CODE_BEGINNER_EVENT_HOUR" : "TID_CODE_BEGINNER_EVENT_SOON", left / hour};
    if (days >= 3) return {"TID_CODE_BEGINNER_EVENT_UNLOCK", 0};
    return {days < 2 ? "TID_CODE_BEGINNER_EVENT_TOMORROW" : "TID_CODE_BEGINNER_EVENT_TWODAYS", 0};
}

void Item::ShowCountdown(VActivityState state) {
    if (state == VActivityState::Running) {
        VLocalizeLabel::SetText(txtCountdown, "TID_CODE_BEGINNER_EVENT_OPEN");
    } else if (state == VActivityState::Expired) {
        VLocalizeLabel::SetText(txtCountdown, "TID_CODE_BEGINNER_EVENT_END");
    } else {
        const auto [text, hours] = untilItBegins(_beginnerEntry);
        VLocalizeLabel::SetText(txtCountdown, text, hours);
    }
}

void Item::OnClick() {
    switch (Events::GetBeginnerEventState(_beginnerEntry->Id)) {
        case VActivityState::Expired: return GameUtils::Prompt("TID_UI_EVENT_COMPLETE_DESC");
        case VActivityState::NotYetCome: return GameUtils::Prompt("TID_UI_BEGINNER_NOTREADY_TITLE");
        default:
            object->GetAbove<VMainBeginnerEventDialog>()->Leave(
                loose([] { Send<BeginnerEvent::OpenCurrentBeginnerEventDetailDialog>(); }));
    }
}
