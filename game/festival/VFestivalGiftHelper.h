// The gifts of festivals. NOT THERE YET: all but what reward cells ask.
#pragma once
#include "game/tables/queries/Search.h"

class VFestivalGiftHelper {
public:
    static int GetBoosterItemId(const std::string& boosterId) {  // -1: none
        auto item = First(VTableManager::GetItem().entries, [&](auto item) { return item->TypeParam == boosterId; });
        return item ? item->Id : -1;
    }
};
