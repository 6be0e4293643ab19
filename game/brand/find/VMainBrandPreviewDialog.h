// What clubs are: once for players who may join one now, and for others who will be able to.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainBrandOpenDialog : public VGameDialogBase {
public:
    CLICK(OnClickContinue) { OnClose(); }
};

class VMainBrandPreviewDialog : public VGameDialogBase {
public:
    void Init();

protected:
    NODE(Text, LevelLabel);
};
