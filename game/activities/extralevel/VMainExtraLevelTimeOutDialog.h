// Tells that the edition of the extra levels has ended, and leads home.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainExtraLevelTimeOutDialog : public VGameDialogBase {
public:
    CLICK(OnClick) { OnClose(); }
    void OnClose() override;
};
