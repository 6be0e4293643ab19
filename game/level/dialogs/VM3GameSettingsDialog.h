// The settings during a level. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

class VM3GameSettingsDialog : public VGameDialogBase {
public:
    void Init(int /*times*/) {}
};
