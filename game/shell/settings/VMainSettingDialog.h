// The settings. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainSettingDialog : public VGameDialogBase {
public:
    void Init() {}
};
