// Dialogs of the home screen that others ask for: the settings, and how his energy stands. It also reminds him of the
// device's id.
#pragma once
#include "game/runtime/VLogicBase.h"

class VHomeDialogsLogic : public VLogicBase {
    void registerEvents() override;
    ON(GameEvents::ShowSettingDialog);
    ON(GameEvents::ShowEnergyDialog, e);
};
