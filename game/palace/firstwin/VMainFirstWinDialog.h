// Explains the first-win event.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainFirstWinDialog : public VEventDialog {
private:
    std::string ActivityTag() const override;
    void Start() override;
    NODE(VCountdownLabel, TxtCountDown);
    NODE(Text, TxtDesc);
};
