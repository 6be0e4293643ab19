// The packs that a festival sells in the store: one or two larger ones, and those of furniture for each of its rooms.
#pragma once
#include "game/tables/queries/Search.h"

class VFestivalIapPackageHelper {
public:
    using Festival = Row<VTableFestival::Entry>;
    using Room = Row<VTableRoom::Entry>;
    using Packs = Rows<VTableIapStore>;

    // ---- the larger packs of the running festival ----
    static bool HaveIapGroupPackage();       // sold out or not
    static bool IsIapGroupPackageSoldOut();  // true without any
    static bool IsIapGroupPackageOffered();  // one is left, and he lacks currency for the house
    static bool IsSingleGroupPackage();

    // ---- packs of furniture; festival: none for the running one ----
    static Packs GetCurrentFestivalFurniturePackage(Room room, Festival festival = nullptr);
    static int FurniturePackageCount(Room room, Festival festival = nullptr);
    static List<int> FurnitureIn(int packId);  // empty: it is no pack of furniture
    static bool IsFurnitureBelongsToFurniturePackage(int furnitureId, int packId);
    static bool IsFurnitureObtained(const Packs& packs);        // true without packs
    static bool IsFurniturePackageSoldOut(const Packs& packs);  // true without packs
    static bool IsInCurrentFestivalRoom();                      // at home, in a room of the running festival
    static bool HasFurnitureToSellInCurrentRoom();
    static bool HasFurnitureToSell(Room room);  // of the running festival; false without packs
};
