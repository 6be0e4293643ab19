// What is sold while the house of a past festival is open: the packs of that festival are shown, and others, at prices
// of their own, sold in their place.
#pragma once
#include "game/tables/VTableManager.h"

struct HouseReturnPacks {
    using PackMapping = Dict<int, int>;                           // shown -> sold
    static Dict<int, PackMapping> GetFesFurnitureIapIdMapping();  // by room
    static PackMapping GetFesRoomFurnitureIapIdMapping(int roomId);
    static List<Row<VTableIapStore::Entry>> GetFesFurniturePackage(Row<VTableRoom::Entry> room, bool isConvertBuyIap);
    static List<int> GetHouseReturnFurniturePackages(int roomId);  // that are sold for this room; -1: for all
    static int ConvertFesFurIapIdToBuyIapId(int iapId, Row<VTableRoom::Entry> room);  // -1: none
    static int ConvertBuyIapIdToFesFurIapId(int iapId);                               // -1: none

    // ---- what is granted for a product of the event, though the store may answer after its end ----
    static int ContentsSoldNow(int soldId);                    // -1: it sells no such product
    static Row<VTableIapStore::Entry> ContentsOf(int soldId);  // of its latest order, else as sold now; null: none
    static int RoomOfPack(int packId);                         // the room whose furniture the pack holds; -1: none
    static bool MayBePaid(int roomId);  // an order of this period for furniture of the room is still unanswered
};
