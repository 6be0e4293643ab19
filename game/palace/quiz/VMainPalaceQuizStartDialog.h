// Invites to the palace's quiz.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainPalaceQuizStartDialog : public VEventDialog {
public:
    CLICK(OnClickStart);

private:
    std::string ActivityTag() const override;
    void Start() override;
    NODE(VCountdownLabel, CountdownLabel);
};
