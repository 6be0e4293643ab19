#include "game/activities/wheels/VLuckyWheelIcon.h"

#include "game/activities/wheels/VLuckyWheelHelper.h"
#include "game/activities/wheels/VMainEventLuckyWheelDialog.h"
#include "game/activities/wheels/VUserLuckyWheelData.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VLuckyWheelIcon, "VLuckyWheelIcon");
static const HomeButton luckyWheelIcon("Button-lucky", HomeColumn::Right, 50, "lucky_wheel");

using Lucky = VLuckyWheelHelper;

std::string VLuckyWheelIcon::ActivityTag() const { return Lucky::ActivityTag; }
bool VLuckyWheelIcon::ShouldShowButton() const {
    return Lucky::LuckyWheelData().IsOpen() && Lucky::GetEndCountdown() > 0;
}

void VLuckyWheelIcon::UpdateCountDownUI() {
    VEventButton::UpdateCountDownUI();
    goRedDot->SetActive(Lucky::GetNextFreeCountdown() < 1);
}

void VLuckyWheelIcon::OnButton() {
    Send<GameEvents::CheckMainDialogMenu>();
    if (Lucky::LuckyWheelData().IsOpen()) Lucky::OpenLuckyWheelDialog();
}
