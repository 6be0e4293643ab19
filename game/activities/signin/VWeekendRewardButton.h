// The weekend's chests on the home screen: the gift moves and has a dot while today's waits.
#pragma once
#include "game/activities/buttons/VEventButton.h"

class VWeekendRewardButton : public VEventButton {
public:
    CLICK(OnWeekendReward);

private:
    ON(WeekendRewardProps::State) { UpdateUI(); }
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    void UpdateCountDownUI() override;
    void PlayRewardAnim(bool play);

    NODE(SceneObject, ani, goRedDot);
    bool _isPlaying = false;
};
