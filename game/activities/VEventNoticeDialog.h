// Invites to a timed event.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VEventNoticeDialog : public VEventDialog {
protected:
    void Start() override;

    OPTIONAL_NODE(VCountdownLabel, TxtTime);
};
