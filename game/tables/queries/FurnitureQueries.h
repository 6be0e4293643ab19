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
    static Group FindGroupForFurniture(int furnitureId);
    static Row<VTableRoom::Entry> FindRoomForFurnitureGroup(int groupId);  // an error for a group that is none
    static Group GetFurnitureGroupByFurId(int furId, int& furShowId);      // and which look; -1: none
    static Rows<VTableFurnitureGroup> GetFurGroupsByRoomId(int roomId);
    static int GetFurGroupCount(int roomId) { return GetFurGroupsByRoomId(roomId).Count(); }
    static bool GetFurnitureShowPriceInfo(int furnitureId, int& showPriceType, int& showPriceNum);  // its last group's

    // ---- items that stand for them ----
    static Row<VTableFurniture::Entry> GetFurnitureEntryFromItemId(int itemId);  // or the furniture of that id
    static Group GetFurnitureGroupByItemId(int itemId);
    static bool IsItemFurnitureOrGroup(int itemId, bool& owned);

    // ---- what a room begins with ----
    static bool HasPreFurGroups(Group group);
    static bool IsFurnitureGroupDefault(int furnitureGroupId);
    static bool IsDeafultFurniture(int furGroupId, const std::string& furResPath);

    // ---- what it costs: all of it, or (Lock) what the player has not bought yet; by room ----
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
    static Rows<VTableToy> FindToysInCurrentRoom(const Views& views);  // also those that could be
    static Row<VTableToy::Entry> FindFurnitureToy(int furnitureId);
};
