// Tells that nothing can be bought at present. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

class VMainSpecialNoShopDialog : public VGameDialogBase {
public:
    static void ShowDialogFromGame() { VUIManager::PushDialog<VMainSpecialNoShopDialog>("Main_Special_Noshop_Dialog"); }
    static void ShowDialogFromMain() { ShowDialogFromGame(); }
};
