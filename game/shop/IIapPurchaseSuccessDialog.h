// A dialog that shows what a purchase brought.
#pragma once
#include "engine/core/Callback.h"
#include "game/activities/chests/VChestRewardItem.h"
#include "game/tables/defs/VTableFestival.h"
#include "game/tables/defs/VTableIapStore.h"

class IIapPurchaseSuccessDialog {
public:
    virtual void ShowsDrawn(const List<VChestRewardItem>&) {}                      // before Init
    virtual void ShowsGiftOf(Row<VTableFestival::Entry>) {}                        // before Init; none: no gift
    virtual void Init(Row<VTableIapStore::Entry> entry, Callback<> callback) = 0;  // calls back when it closes

protected:
    ~IIapPurchaseSuccessDialog() = default;
};
