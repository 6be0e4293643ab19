// A dialog that shows the period of a timed event. When that turns it closes, or does what its class says.
#pragma once
#include "game/activities/TurnEvents.h"
#include "game/ui/VGameDialogBase.h"

class VEventDialog : public VGameDialogBase {
protected:
    virtual std::string ActivityTag() const = 0;
    virtual void ShowNewPeriod();

private:
    ON(GameEvents::ShowNewPeriod, e);
    const int64_t _firstFrame = Clock::frame;
};
