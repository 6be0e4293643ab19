// Tells when energy comes back, and offers more. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainEnergyDetailsDialog : public VGameDialogBase {
public:
    void Init(Callback<> /*callback*/) {}
};
