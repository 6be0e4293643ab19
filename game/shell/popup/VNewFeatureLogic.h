// Announces features as they open, one for each time that the queue of dialogs asks.
#pragma once
#include "game/runtime/VLogicBase.h"

class VNewFeatureLogic : public VLogicBase {
    ON(UserDataProps::Level, e);
    ON(GameEvents::NewFeatureShown, e);
    void registerEvents() override;
    static Ref<VGameDialogBase> Announce();
};
