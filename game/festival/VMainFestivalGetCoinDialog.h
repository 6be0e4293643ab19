// Tells how a festival's currency is earned. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalGetCoinDialog : public VGameDialogBase {
public:
    void Init(Row<VTableFestival::Entry> /*festival*/, bool /*lackOfCurrency*/) {}
};
