// Tells when the next weekly challenge begins. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

NAMED_ENUM(VWeeklyChallengeForeshowScenario, NotEnoughTicket, EventNotOpen)

class VWeeklyChallengeForeshowDialog : public VGameDialogBase {
public:
    void Init(VWeeklyChallengeForeshowScenario scenario) { _scenario = scenario; }
    std::optional<VWeeklyChallengeForeshowScenario> _scenario;
};
