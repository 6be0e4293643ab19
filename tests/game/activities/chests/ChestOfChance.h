// Turns a chest of the demo into one that gives one of three amounts of an item, drawn anew each time.
#pragma once
#include "tests/game/home/Homes.h"

inline void MakeChestOfChance(int chest, int item = 1) {
    Put(VTableManager::GetChest(), {{{"ID_ID", std::to_string(chest)},
                                     {"ID_RANDOM_TYPE", "1"},
                                     {"ID_WEIGHT_1", "1"},
                                     {"ID_ITEM_ID_1", std::to_string(item)},
                                     {"ID_NUM_1", "111"},
                                     {"ID_WEIGHT_2", "1"},
                                     {"ID_ITEM_ID_2", std::to_string(item)},
                                     {"ID_NUM_2", "222"},
                                     {"ID_WEIGHT_3", "1"},
                                     {"ID_ITEM_ID_3", std::to_string(item)},
                                     {"ID_NUM_3", "333"}}});
}
