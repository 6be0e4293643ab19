// Tells when the next weekly challenge begins, to somebody who wants to play it or needs its tickets.
#pragma once
#include "game/ui/VGameDialogBase.h"

NAMED_ENUM(VWeeklyChallengeForeshowScenario, NotEnoughTicket, EventNotOpen)

class VWeeklyChallengeForeshowDialog : public VGameDialogBase {
public:
    using Scenario = VWeeklyChallengeForeshowScenario;
    void Init(Scenario scenario);
    Scenario GetScenario() const { return _scenario; }
    CLICK(OnClickButton);

private:
    void Start() override;
    void ShowCountdown();
    NODE(Text, textTitle, textDescription, textCountdown, textCountdownUnit, textButtonLabel);
    Scenario _scenario{};
};
