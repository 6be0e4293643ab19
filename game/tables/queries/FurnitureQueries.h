// Furniture, the groups that it is chosen from, and what decorating costs.
//
// A group is a place in a room. It has up to four looks, numbered from 1, and each shows a piece of furniture.
#pragma once
#include "game/tables/defs/VTableToy.h"
#include "game/tables/queries/Search.h"

class VFurnitureGroupView;

struct FurnitureQueries {
    using Group = Row<VTableFurnitureGroup::Entry>;

    // ---- what belongs to what ----
    static Group FindGroupForFurniture(int furnitureId);                   // not for a look behind an empty one
    static Row<VTableRoom::Entry> FindRoomForFurnitureGroup(int groupId);  // an error for a group that is none
    static Group GetFurnitureGroupByFurId(int furId, int& furShowId);      // any look; furShowId is its number, or -1
    static Rows<VTableFurnitureGroup> GetFurGroupsByRoomId(int roomId);
    static int GetFurGroupCount(int roomId) { return GetFurGroupsByRoomId(roomId).Count(); }
    // The price in the last group that has it.
    static bool GetFurnitureShowPriceInfo(int furnitureId, int& showPriceType, int& showPriceNum);

    // ---- items that stand for furniture or a group ----
    // An id that is no item's is taken for the furniture's own.
    static Row<VTableFurniture::Entry> GetFurnitureEntryFromItemId(int itemId);
    static Group GetFurnitureGroupByItemId(int itemId);
    static bool IsItemFurnitureOrGroup(int itemId, bool& owned);

    // ---- what a room begins with ----
    static bool HasPreFurGroups(Group group);
    static bool IsFurnitureGroupDefault(int furnitureGroupId);
    // Whether this is the picture of what the group shows at first, or one of its first two additions.
    static bool IsDeafultFurniture(int furGroupId, const std::string& furResPath);
    static bool IsEarlyShow(Group group);  // one of its looks is shown before the room allows it

    // ---- what furniture costs, by room: all of it, or (Lock) what the player has not bought yet ----
    static int GetRoomFurConsumeCurrencyNum(Row<VTableRoom::Entry> room, const std::string& roomType, int priceType);
    static int GetRoomLockFurConsumeCurrencyNum(Row<VTableRoom::Entry> room, const std::string& roomType,
                                                int priceType);
    static Dict<int, int> GetAllRoomFurConsumeCurrency(const std::string& roomType, int priceType);
    static Dict<int, int> GetAllRoomLockFurConsumeCurrency(const std::string& roomType, int priceType);
    static int GetAllMainRoomFurConsumeCoinTotalNum();
    static int GetAllMainRoomLockFurConsumeCoinTotalNum();

    // ---- toys, in the room that is shown ----
    using Views = List<Ref<VFurnitureGroupView>>;
    static Views FindToyFurnitureGroupViews(const Views& views);       // a view for each toy that is chosen
    static Rows<VTableToy> FindToysInCurrentRoom(const Views& views);  // also toys that could be chosen
    static Row<VTableToy::Entry> FindFurnitureToy(int furnitureId);
};
