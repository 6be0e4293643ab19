// Opens the dialogs of the juice station; none, when one of that name is open.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VJuiceActiveDialogHelper {
public:
    static Ref<VGameDialogBase> OpenMainDialog();
    static Ref<VGameDialogBase> OpenOpenDialog();
    static Ref<VGameDialogBase> OpenHelpDialog();
    static Ref<VGameDialogBase> OpenPointTipDialog();
    static Ref<VGameDialogBase> OpenFinishDialog();
};
