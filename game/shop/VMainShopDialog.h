// The shop. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainShopDialog : public VGameDialogBase {
public:
    void SetSlot(std::string openedFrom) { slot = std::move(openedFrom); }
    std::string slot;
};
