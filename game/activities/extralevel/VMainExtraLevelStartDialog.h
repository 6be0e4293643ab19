// Invites to an edition of the extra levels, at the end of the story that opens it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainExtraLevelStartDialog : public VGameDialogBase {
public:
    CLICK(OnClick);

private:
    void Start() override;
    ON(EventBase::UpdateState, e);
    void UpdateCountDownUi();
    NODE(Text, TxtTime);
};
