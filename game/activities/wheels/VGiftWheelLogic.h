// Opens the gift wheel with its period, counts purchases towards its spins, and shows it when there are new ones.
#pragma once
#include "game/activities/EventNow.h"
#include "game/activities/wheels/VGiftWheelHelper.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VGiftWheelLogic : public VLogicBase {
    ON(GameEvents::IAP_PurchaseVerified, e);
    ON(GameEvents::GiftWheelCheckShowWheelDialog);
    ON(GameEvents::ShowGiftWheelDialog, e) { VGiftWheelHelper::ShowWheelDialog(e.OpenScene); }

    void registerEvents() override;
    void Follow(const EventNow& now);
    Ref<VGameDialogBase> ShowNewSpins();

    PerPlayer<bool> isWheelLeftAdd = false;  // until he has seen it
};
