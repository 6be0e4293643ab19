// The win streak's button on the home screen.
#pragma once
#include "game/activities/buttons/VEventButton.h"
#include "game/activities/streak/VConstantWinHelper.h"

class VConstantWinIcon : public VEventButton {
public:
    CLICK(OnButton);

private:
    void Start() override;
    std::string ActivityTag() const override { return VConstantWinHelper::activityTag; }
    bool ShouldShowButton() const override;
    int GetCountDown() const override { return VConstantWinHelper::GetEndCountdown(); }
    void UpdateOtherUI() override;

    NODE(Image, Icon);
};
