// Invites to an edition of the extra levels, at the end of the story that opens it.
#pragma once
#include "game/activities/VEventDialog.h"

class VMainExtraLevelStartDialog : public VEventDialog {
public:
    CLICK(OnClick);

private:
    std::string ActivityTag() const override;
    void Start() override;
    void UpdateCountDownUi();
    NODE(Text, TxtTime);
};
