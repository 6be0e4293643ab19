// What festivals sell and open by themselves.
#pragma once
#include "game/shell/popup/OfferPopDialog.h"

// Answers whether a pack of the running festival can open now, and loads the festival when it cannot yet.
// tellsWhyNot: the player has asked for the pack.
bool PrepareFestivalPack(bool isOnSale, bool tellsWhyNot);

int FestivalToday();  // 20240131, by the game's clock: how preferences note on which day a dialog was shown

// Of a festival's dialogs the queue opens at most one each day, whatever it is about.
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
