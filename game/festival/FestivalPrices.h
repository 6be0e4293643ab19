// What a festival's rooms cost: its own currency, and gems for what is missing of it once the festival is over.
#pragma once
#include "game/festival/VCurrencyEnoughState.h"
#include "game/tables/VTableManager.h"

struct FestivalPrices {
    static int CurrentFestivalCurrencyId();  // of the festival that levels are about; 0: none
    static std::string CurrentFestivalCurrencyIcon();
    static std::string CurrentFestivalCurrencyTitle();
    static int GetFestivalCurrencyCountForId(const std::string& id);
    // How likely a level drops it; without an id, that of the festival that levels are about.
    static int CurrentFestivalCurrencyCreatePercent(bool weeklyChallenge, const std::string& id);
    using Price = std::pair<int, int>;  // in its currency and in gems; -1: not in that
    static Price ConvertFestivalCurrency(Row<VTableFurnitureGroup::Entry> group);
    static Price ConvertFestivalCurrency(Row<VTableFurnitureGroup::Entry> group, int index);  // of a look
    static bool CheckDecorationBuyTwoCurrency(Row<VTableFurnitureGroup::Entry> group, int index);
    static int GetFestivalCanUnlockCount(const std::string& id);  // groups that he can pay; empty: of the running one
    static int GetRoomConsumeCurrencyTotalNum(int roomId);        // what all of it costs
    static int GetAllRoomConsumeCurrencyTotalNum(const std::string& id);
    static int GetUnlockRoomConsumeCurrencyTotalNum(const std::string& id);  // what he has spent
    static bool CheckAllRoomFurGroupAndFurBuyComplete(const std::string& id);
    // This festival neither tells that its currency is enough, nor celebrates a furnished house.
    static bool CheckFilterCompleteFestivalId(const std::string& id) { return id == "qixi_2019"; }
    // What he holds pays for all that is left to buy: in the first room, while the second is shut, or in the house.
    static bool HoldsEnough(const std::string& id, VCurrencyEnoughState scope);
    static bool HoldsEnoughForAll(const std::string& id) {  // who does is offered no packs of it
        return HoldsEnough(id, VCurrencyEnoughState::CheckRoomAll);
    }
    struct Enough {
        VCurrencyEnoughState scope = VCurrencyEnoughState::None;
        bool isEnough = false;
    };
    static Enough GetCurrencyEnough(const std::string& id);
    static bool IsCurrencyEnough(const std::string& id);
};
