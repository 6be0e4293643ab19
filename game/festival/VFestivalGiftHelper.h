// What others ask about the gifts of festivals.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/tables/queries/Search.h"

class VFestivalGiftHelper {
public:
    static int GetFestivalGiftId(GameDate date) { return date.Year() * 10000 + date.Month() * 100 + date.Day(); }
    static int GetBoosterItemId(const std::string& boosterId) {  // -1: none
        auto item = First(VTableManager::GetItem().entries, [&](auto item) { return item->TypeParam == boosterId; });
        return item ? item->Id : -1;
    }
};
