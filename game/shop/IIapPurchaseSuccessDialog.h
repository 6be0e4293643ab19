// A dialog that shows what a purchase brought.
#pragma once
#include "engine/core/Callback.h"
#include "game/activities/chests/VChestRewardItem.h"
#include "game/tables/defs/VTableFestival.h"
#include "game/tables/defs/VTableIapStore.h"

class IIapPurchaseSuccessDialog {
public:
    // Both are set before Init.
    virtual void SetBoxContents(const List<VChestRewardItem>&) {}  // drawn from the box of a festival's package
    virtual void SetGivingFestival(Row<VTableFestival::Entry>) {}  // none: no festival has added a gift

    virtual void Init(Row<VTableIapStore::Entry> entry, Callback<> closed) = 0;

protected:
    ~IIapPurchaseSuccessDialog() = default;
};
