// The lottery on the home screen, in each of its phases.
#pragma once
#include "game/activities/buttons/VEventButton.h"

class VGiftMoneyIcon : public VEventButton {
public:
    CLICK(OnClick);

private:
    void Start() override;
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    void UpdateCountDownUI() override;
    void ShowResult();

    NODE(SceneObject, goPreNotice, goRedDot);
};
