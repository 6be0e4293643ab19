#include "game/activities/wheels/VGiftWheelButton.h"

#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/activities/wheels/VMainGiftLuckyWheelDialog.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGiftWheelButton, "VGiftWheelButton");
static const HomeButton giftWheelButton("Button-gift-wheel", HomeColumn::Right, 60, "gift_wheel");

using Gift = VGiftWheelHelper;

std::string VGiftWheelButton::ActivityTag() const { return Gift::ActivityTag; }
bool VGiftWheelButton::ShouldShowButton() const { return Gift::CanBeTurned(); }

void VGiftWheelButton::UpdateCountDownUI() {
    if (Gift::IsStageOpen())
        VLocalizeLabel::SetText(TxtTime, "TID_CODE_FINISH");
    else
        VEventButton::UpdateCountDownUI();
}

void VGiftWheelButton::UpdateOtherUI() { goRedDot->SetActive(Gift::GiftWheelData().WheelData().LeftFreeTimes() > 0); }

void VGiftWheelButton::OnButton() {
    Send<GameEvents::CheckMainDialogMenu>();
    Gift::ShowWheelDialog(VGiftWheelOpenScene::FromDefault);
}
