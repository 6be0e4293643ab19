// How far the player is from his next spin of the gift wheel.
#pragma once
#include "game/runtime/VComponentBase.h"

class VGiftWheelProgress : public VComponentBase {
public:
    void UpdateUi();

private:
    ON(GameEvents::GiftWheelUpdateState) { UpdateUi(); }
    void Start() override { UpdateUi(); }

    NODE(Image, progressImage);
    NODE(Text, progressText);
};
