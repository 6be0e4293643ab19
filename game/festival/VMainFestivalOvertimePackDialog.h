// Sells the pass that keeps a festival open after its end. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalOvertimePackDialog : public VGameDialogBase {
public:
    void Init(Row<VTableFestival::Entry> /*festival*/, const std::string& /*popSlot*/) {}
};
