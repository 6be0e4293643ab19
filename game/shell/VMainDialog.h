// The home screen. NOT THERE YET.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainDialog : public VGameDialogBase {
public:
    bool HasDecorationSelectShowing() const { return false; }
};
