// The home screen's button of the treasure that the player's club fills.
#pragma once
#include "game/activities/buttons/VEventButtonOTA.h"

class VBrandTreasureButton : public VEventButtonOTA {
protected:
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    void UpdateCountDownUI() override;
    void UpdateOtherUI() override;
    bool ShouldAddScore() const override;
    void RefreshAddScoreUI() override;
    std::string BundleName() const override;
    bool IsBundleReady() const override;
    void ClickAction() override { Send<BrandTreasureEvent::OnClickBrandTreasureBtn>(); }

    NODE(Text, addScore);
    NODE(Image, Icon);
    NODE(SceneObject, disconnectRoot);
};
