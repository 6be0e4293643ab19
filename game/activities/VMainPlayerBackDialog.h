// Welcomes a player who was away, with a gift. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainPlayerBackDialog : public VGameDialogBase {
public:
    void InitUI() {}
};
