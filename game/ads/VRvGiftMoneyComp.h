// Another draw of the lottery for a video.
#pragma once
#include "game/ads/RvStatusButton.h"
#include "game/ads/VRvType.h"

class VRvGiftMoneyComp : public RvStatusButton {
private:
    VRvType OfferedType() const override { return VRvType::giftMoney; }
    VRvExtra GetExtra() const override;
    Texts StatusTexts() const override;
    State CurrentState() override;
    bool ShowsRootAgain() const override { return true; }
};
