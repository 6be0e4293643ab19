// The home screen's button of the extra levels.
#pragma once
#include "game/activities/buttons/VEventButton.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"

class VExtraLevelButton : public VEventButton {
public:
    CLICK(OnClick) { Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {})); }

private:
    void Start() override;
    std::string ActivityTag() const override { return VExtraLevelHelper::ActivityTag; }
    bool ShouldShowButton() const override;
    void UpdateOtherUI() override;
    NODE(Image, Icon);
};
