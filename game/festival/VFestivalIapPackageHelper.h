// The packs of a festival. NOT THERE YET: all but what is asked about those of furniture.
#pragma once
#include "game/tables/queries/Search.h"

class VFestivalIapPackageHelper {
public:
    using Festival = Row<VTableFestival::Entry>;
    using Room = Row<VTableRoom::Entry>;
    static int FurniturePackageCount(Room room, Festival festival);
    static bool IsFurnitureBelongsToFurniturePackage(int furnitureId, int packId);
    static bool HasFurnitureToSellInCurrentRoom() { return false; }
    // Both are true without packs.
    static bool IsFurnitureObtained(Festival festival, const Rows<VTableIapStore>& packs);
    static bool IsFurniturePackageSoldOut(Room room, Festival festival, const Rows<VTableIapStore>& packs);
};
