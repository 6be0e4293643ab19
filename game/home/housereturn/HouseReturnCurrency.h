// The currency of the festival that has come back, and the pack that sells it.
#pragma once
#include "game/tables/VTableManager.h"

struct HouseReturnCurrency {
    static int CurrentFestivalCurrencyId();
    static std::string CurrentFestivalCurrencyIcon();
    static bool IsCurrencyEnough(const std::string& festivalId);     // he was told so
    static bool CheckFestivalCurrencyEnough();                       // for all that is left in the house
    static bool CheckConvertFestivalCurrencyUseDiamond(int roomId);  // a returned room whose time is over
    static Row<VTableIapStore::Entry> GetCurCoinPackageIapEntry();
    static bool CanOpenCoinPackageDialog(bool isCheckShowSec);
    static int64_t LocalSeconds();  // the clock of that pack's offers
};
