// The lucky wheel on the home screen, with a dot while it can be turned.
#pragma once
#include "game/activities/buttons/VEventButton.h"

class VLuckyWheelIcon : public VEventButton {
public:
    CLICK(OnButton);

private:
    ON(LuckyWheelEvent::OpenActivity) { UpdateUI(); }
    ON(LuckyWheelEvent::CloseActivity) { UpdateUI(); }
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    void UpdateCountDownUI() override;

    NODE(SceneObject, goRedDot);
};
