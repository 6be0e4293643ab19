#pragma once
#include "game/runtime/VLogicBase.h"

// Delivers the letters of the story when the pop-up queue asks. Their gift is the player's as soon as they open.
class VStoryMailLogic : public VLogicBase {
    void registerEvents() override;
    static Ref<VGameDialogBase> ShowNextMail();
};
