// Invites to a timed event, and goes when that closes.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VEventNoticeDialog : public VGameDialogBase {
protected:
    virtual std::string ActivityTag() const = 0;
    void Start() override;

    OPTIONAL_NODE(VCountdownLabel, TxtTime);
};
