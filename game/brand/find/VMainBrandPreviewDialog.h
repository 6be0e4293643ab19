// What clubs are: the one dialog for players who may join one from now on, the other for those who are not there yet.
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
