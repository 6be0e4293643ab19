// Free gems for a video.
#pragma once
#include "game/ads/RvStatusButton.h"
#include "game/ads/VRvType.h"

class VRvGemComp : public RvStatusButton {
private:
    void Start() override;
    VRvType OfferedType() const override { return VRvType::gem; }
    Texts StatusTexts() const override;
    State CurrentState() override;
};
