#include "game/activities/streak/VConstantWinIcon.h"

#include "game/activities/EventNow.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VConstantWinIcon, "VConstantWinIcon");
static const HomeButton streakButton("Button-streak", HomeColumn::Right, 25, "constant_win");

using Helper = VConstantWinHelper;

void VConstantWinIcon::Start() {
    VEventButton::Start();
    Listen<ConstantWinProp::State>([this](auto&) { UpdateUI(); });
}

bool VConstantWinIcon::ShouldShowButton() const { return Helper::Data().IsOpen() && Helper::GetEndCountdown() > 0; }

void VConstantWinIcon::UpdateOtherUI() {
    auto event = EventNow::Of(ActivityTag()).RunningRow();
    auto ofBeginners = VBeginnerEventHelper::CurrentRunningEvent();
    if (event || ofBeginners) Icon->sprite = event ? event->Icon : ofBeginners->Icon;
}

void VConstantWinIcon::OnButton() {
    Send<GameEvents::CheckMainDialogMenu>();
    if (Helper::Data().IsOpen()) Helper::ShowConstantWinDetailDialog();
}
