// The currency of the festival that has come back, and the pack that sells it.
#pragma once
#include "game/tables/VTableManager.h"

struct HouseReturnCurrency {
    static int CurrentFestivalCurrencyId();
    static std::string CurrentFestivalCurrencyIcon();
    static bool IsCurrencyEnough(const std::string& festivalId);  // he was told that it suffices for the whole house
    static bool CheckFestivalCurrencyEnough();                    // for all that is left to buy in the house
    // Gems pay in a returned room that he has kept, once its festival is away again.
    static bool CheckConvertFestivalCurrencyUseDiamond(int roomId);
    static Row<VTableIapStore::Entry> GetCurCoinPackageIapEntry();
    static bool CanOpenCoinPackageDialog(bool isCheckShowSec);  // isCheckShowSec: not again so soon after the last time
    static int64_t LocalSeconds();                              // the clock by which the pack is offered
};
