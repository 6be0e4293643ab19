// Records the player's first days, and welcomes him back when he had won fewer and fewer levels.
#pragma once
#include "game/runtime/VLogicBase.h"

class VLostLevelLogic : public VLogicBase {
    void registerEvents() override;
    ON(GameEvents::UserDataLoaded) { RecordToday(); }
    static void RecordToday();
    Ref<VGameDialogBase> OfferReward();
};
