// The way to the quiz, on the home screen and on the palace's map, until the day's reward is taken.
#pragma once
#include "engine/ui/Image.h"
#include "game/activities/buttons/VEventButtonOTA.h"

class VPalaceQuizButton : public VEventButtonOTA {
    std::string ActivityTag() const override;
    std::string BundleName() const override;
    bool ShouldShowButton() const override;
    void ClickAction() override;
    void UpdateOtherUI() override;

    ON(VPalaceQuizEvent::QuizUpdated) { UpdateUI(); }
    ON(VPalaceQuizEvent::QuizRewardClaimed) { UpdateUI(); }
    NODE(Image, Icon);
};
