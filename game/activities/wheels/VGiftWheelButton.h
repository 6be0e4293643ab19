// The gift wheel on the home screen, with a dot while there are spins.
#pragma once
#include "game/activities/buttons/VEventButton.h"

class VGiftWheelButton : public VEventButton {
public:
    CLICK(OnButton);

private:
    ON(GameEvents::GiftWheelUpdateState) { UpdateUI(); }
    ON(GameEvents::WheelDataChange) { UpdateUI(); }
    ON(GameEvents::GiftWheelLeftCountAdd) { PlayObjectAnimation(Icon, "A_rotation_idle_once"); }
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    void UpdateCountDownUI() override;
    void UpdateOtherUI() override;

    NODE(SceneObject, Icon, goRedDot);
};
