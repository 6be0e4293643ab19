// The two packs of its currency that each festival sells. Which ones may depend on what the player has paid before.
#pragma once
#include "game/tables/queries/Search.h"

class VFestivalCurrencyHelper {
public:
    using Festival = Row<VTableFestival::Entry>;
    static int GetCurrencyPckIapByIndex(Festival festival, int index);  // an id of iap_store; below 1: none
    static bool IsMatchCurrencyPckIap(Festival festival, int iapId);

    // ---- of the running festival ----
    static bool HaveFestivalCurrencyPackage();       // sold out or not
    static bool IsFestivalCurrencyPackageSoldOut();  // true without one
    static bool IsFestivalCurrencyOnSale();          // a pack is left, and he lacks currency for the house
    static bool HaveFestivalJigsawPackage();         // its group has packages that he has not had

    // ---- the tier of its packs: a festival keeps the one that it has begun with ----
    static float GetSelectSinglePurchaseMaxMoney();  // what he has paid at once, which decides on the tier
    static int TryGetFestivalRankPackIndexByMaxMoney(const std::string& festivalId, float payMaxMoney);  // -1: none
    static int GetCurrencyPackIndex(const std::string& festivalId);                                      // -1: none
    static void DebugChangeCurrencyPackFesIdAndIndex(const std::string& festivalId, int index);
};
