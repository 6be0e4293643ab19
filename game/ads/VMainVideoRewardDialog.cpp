#include "game/ads/VMainVideoRewardDialog.h"

#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainVideoRewardDialog, "Main_Video_Reward_Dailog");

void VMainVideoRewardDialog::init(VRvType rvType, const std::string& priceIconSprite, int priceNumber,
                                  int remainingTimes) {
    const Color purple{166 / 255.f, 48 / 255.f, 138 / 255.f, 1}, green{39 / 255.f, 166 / 255.f, 1 / 255.f, 1};
    const bool isGem = rvType == VRvType::gem;
    if (isGem) VLocalizeLabel::SetText(txtTitle, "TID_CODE_VIDEO_GEM_TITLE");
    uiPriceIcon->sprite = priceIconSprite;
    uiPriceNumber->text = Format("x{0}", priceNumber);
    uiPriceNumber->color = isGem ? purple : green;
    const bool goesOn = !isGem || Ask<GameEvents::CheckContinueGemRvAvailable>();
    uiReceiveAndWatchGo->SetActive(goesOn && remainingTimes > 0);
}

void VMainVideoRewardDialog::close(bool watchAgain) {
    if (isClosing) return;
    OpenSelectFurniture();
    VUIManager::PopDialog(this, loose([watchAgain] { Send(GameEvents::VGA_ClaimRvGemRewards::Create(watchAgain)); }));
}

void VMainVideoRewardDialog::OpenSelectFurniture() {
    const int furnitureId = VDecorationSelectPanel::EnterShopBeforeSelectFurnitureid();
    if (furnitureId == 0) return;
    const auto rooms = VUIManager::Instance()->object->GetBelow<VRoomView>(true);
    if (!rooms.empty() && rooms[0]->IsDecorationMode())
        Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(furnitureId));
}
