// The two packs of its currency that each festival sells. Which ones may depend on what the player has paid before.
#pragma once
#include "game/tables/queries/Search.h"

class VFestivalCurrencyHelper {
public:
    using Festival = Row<VTableFestival::Entry>;
    static int GetCurrencyPckIapByIndex(Festival festival, int index);  // iap_store; below 1: none
    static bool IsMatchCurrencyPckIap(Festival festival, int iapId);

    // ---- of the running festival ----
    static bool HaveFestivalCurrencyPackage();       // whether he can use it or not
    static bool IsFestivalCurrencyPackageSoldOut();  // true without one
    static bool IsFestivalCurrencyOnSale();          // a pack is left, and he lacks some of it
    static bool HaveFestivalJigsawPackage();         // packages of its group that he has not had

    // ---- the tier, of which each festival keeps the first ----
    static float GetSelectSinglePurchaseMaxMoney();
    static int TryGetFestivalRankPackIndexByMaxMoney(const std::string& festivalId, float payMaxMoney);  // -1: none
    static int GetCurrencyPackIndex(const std::string& festivalId);                                      // -1: none
    static void DebugChangeCurrencyPackFesIdAndIndex(const std::string& festivalId, int index);
};
