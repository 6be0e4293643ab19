// What festivals sell and open by themselves.
#pragma once
#include "game/shell/popup/OfferPopDialog.h"

// Whether a pack of the running festival can open now. `tells`: the player has asked, and is told why not. What it
// still needs is loaded for the next time.
bool CanOpenFestivalPack(bool isOnSale, bool tells);

// One dialog a day at most opens by itself, whatever of the festival it is about.
bool HasFestivalPopped();
void RecordFestivalPop();

template <class Open> void OfferFestivalDialog(VelSDK::VBehaviourBase* owner, VPopEvent event, Open open) {
    OfferPopDialog(owner, event, [open](VPopCondition occasion) -> Ref<VGameDialogBase> {
        if (HasFestivalPopped()) return nullptr;
        Ref<VGameDialogBase> dialog = open(occasion);
        if (dialog) RecordFestivalPop();
        return dialog;
    });
}
