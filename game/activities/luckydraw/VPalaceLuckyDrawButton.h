// The way to the lucky draw, on the palace's map. It stays there between two periods.
#pragma once
#include "game/activities/buttons/VEventButtonOTA.h"

class VPalaceLuckyDrawButton : public VEventButtonOTA {
    std::string ActivityTag() const override;
    std::string BundleName() const override;
    bool ShouldShowButton() const override;
    void ClickAction() override;
    int GetCountDown() const override;
    void Start() override;
    void UpdateOtherUI() override { CheckRedHint(); }
    void CheckRedHint();
    NODE(SceneObject, redObj);
};
