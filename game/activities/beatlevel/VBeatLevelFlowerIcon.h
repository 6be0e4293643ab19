// On the home screen, while something grows there: its picture, and the time that is left.
#pragma once
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/buttons/VEventButton.h"

class VBeatLevelFlowerIcon : public VEventButton {
public:
    CLICK(OnClickButton);

private:
    void Start() override;
    std::string ActivityTag() const override { return VBeatLevelHelper::activityTag; }
    bool ShouldShowButton() const override;
    int GetCountDown() const override { return VBeatLevelHelper::ActivityCountDown(); }
    void UpdateOtherUI() override;

    NODE(Image, Icon);
    NODE(SceneObject, TimeNode, finishFlag);
};
