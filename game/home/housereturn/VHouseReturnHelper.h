// What others ask about the event that reopens the house of an old festival.
#pragma once
#include "game/home/housereturn/HouseReturnBundles.h"
#include "game/home/housereturn/HouseReturnCurrency.h"
#include "game/home/housereturn/HouseReturnFestival.h"
#include "game/home/housereturn/HouseReturnPacks.h"
#include "game/home/housereturn/HouseReturnPeriod.h"

struct VHouseReturnHelper : HouseReturnPeriod,
                            HouseReturnFestival,
                            HouseReturnBundles,
                            HouseReturnCurrency,
                            HouseReturnPacks {
    using Product = Row<VTableIapStore::Entry>;
    using Festival = Row<VTableFestival::Entry>;
    using Room = Row<VTableRoom::Entry>;
};
