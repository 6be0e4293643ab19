#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/tables/VGameTableTools.h"

namespace Tables = VTableManager;
using Group = FurnitureQueries::Group;
using Room = Row<VTableRoom::Entry>;

Group FurnitureQueries::FindGroupForFurniture(int furnitureId) {
    return First(Tables::GetFurnitureGroup().entries, [&](auto group) {
        return Holds(UpToGap(group->SelectShow), furnitureId) || group->SelectShowReplace1 == furnitureId;
    });
}

Room FurnitureQueries::FindRoomForFurnitureGroup(int groupId) {
    auto group = Tables::GetFurnitureGroupByID(groupId);
    if (!group) throw Error("缺乏家具组" + std::to_string(groupId) + "的配置");
    return Tables::GetRoomByID(group->RoomId);
}

Group FurnitureQueries::GetFurnitureGroupByFurId(int furId, int& furShowId) {
    auto group =
        First(Tables::GetFurnitureGroup().entries, [&](auto group) { return Holds(group->SelectShow, furId); });
    furShowId = group ? IndexOf(group->SelectShow, furId) + 1 : -1;
    return group;
}

Rows<VTableFurnitureGroup> FurnitureQueries::GetFurGroupsByRoomId(int roomId) {
    return Where(Tables::GetFurnitureGroup().entries, [&](auto group) { return group->RoomId == roomId; });
}

bool FurnitureQueries::GetFurnitureShowPriceInfo(int furnitureId, int& showPriceType, int& showPriceNum) {
    auto groups =
        Where(Tables::GetFurnitureGroup().entries, [&](auto group) { return Holds(group->SelectShow, furnitureId); });
    if (groups.empty()) return false;
    int look = IndexOf(groups.back()->SelectShow, furnitureId);
    showPriceType = groups.back()->GetShowPriceTypeByIndex(look);
    showPriceNum = groups.back()->GetShowPriceNumByIndex(look);
    return true;
}

Row<VTableFurniture::Entry> FurnitureQueries::GetFurnitureEntryFromItemId(int itemId) {
    int id = itemId;
    auto item = Tables::GetItemByID(itemId);
    return item && !TryParse(item->TypeParam, id) ? nullptr : Tables::GetFurnitureByID(id);
}

Group FurnitureQueries::GetFurnitureGroupByItemId(int itemId) {
    auto item = Tables::GetItemByID(itemId);
    return item && item->Type == "furniture_group" ? Tables::GetFurnitureGroupByID(ParseInt(item->TypeParam)) : nullptr;
}

static bool ownsFurniture(VOwnedHousesData& houses, int id) {
    if (houses.ownedFurniture(id)) return true;
    auto group = FurnitureQueries::FindGroupForFurniture(id);
    auto room = group ? houses.getUnlockedRoom(Tables::GetRoomByID(group->RoomId)) : nullptr;
    auto bought = room ? room->GetFurGroupDataById(group->Id) : nullptr;
    return bought && bought->hasOwnedSelectShowId(bought->GetSelectShowIdByFurId(id));
}

static bool ownsGroup(VOwnedHousesData& houses, int id) {
    if (houses.ownedFurnitureGroup(id)) return true;
    auto room = houses.getUnlockedRoom(FurnitureQueries::FindRoomForFurnitureGroup(id));
    auto bought = room ? room->GetFurGroupDataById(id) : nullptr;
    return bought && bought->decorated();
}

bool FurnitureQueries::IsItemFurnitureOrGroup(int itemId, bool& owned) {
    owned = false;
    auto item = Tables::GetItemByID(itemId);
    auto kind = item ? ParseEnum<VItemType>(item->Type, AnyCase) : std::nullopt;
    if (kind != VItemType::FURNITURE && kind != VItemType::FURNITURE_GROUP) return false;
    auto owns = kind == VItemType::FURNITURE ? ownsFurniture : ownsGroup;
    owned = owns(*VUserData::Current()->ownedHouses, ParseInt(item->TypeParam));
    return true;
}

bool FurnitureQueries::HasPreFurGroups(Group group) {
    return std::ranges::any_of(group->PreFurnGroup, [](int id) { return id != 0; });
}

bool FurnitureQueries::IsFurnitureGroupDefault(int furnitureGroupId) {
    auto group = Tables::GetFurnitureGroupByID(furnitureGroupId);
    if (!group || HasPreFurGroups(group)) return false;
    constexpr int defaults = 4;  // those with the lowest ids
    return Where(GetFurGroupsByRoomId(group->RoomId), [&](auto other) {
        return other->Id < furnitureGroupId && !HasPreFurGroups(other);
    }).Count() < defaults;
}

bool FurnitureQueries::IsDeafultFurniture(int furGroupId, const std::string& furResPath) {
    auto group = Tables::GetFurnitureGroupByID(furGroupId);
    auto furniture = group ? Tables::GetFurnitureByID(group->DefaultShow) : nullptr;
    return furniture && (furResPath == furniture->ArtRes || furResPath == furniture->ArtResAddons[0] ||
                         furResPath == furniture->ArtResAddons[1]);
}

bool FurnitureQueries::IsEarlyShow(Group group) {
    return std::ranges::any_of(group->SelectShow, [](int id) {
        auto furniture = Tables::GetFurnitureByID(id);
        return furniture && furniture->IsEarlyShow == 1;
    });
}

// Of a group and its looks, but for what is bought.
static int costOf(Group group, int priceType, Ref<VFurnitureGroupData> bought = nullptr) {
    int cost = group->PriceType == priceType && !(bought && bought->decorated()) ? group->PriceNum : 0;
    for (int i = 0; i < group->SelectShowCount; ++i)
        if (group->GetShowPriceTypeByIndex(i) == priceType && !(bought && bought->hasOwnedSelectShowId(i + 1)))
            cost += group->GetShowPriceNumByIndex(i);
    return cost;
}

static bool counts(Room room, const std::string& roomType) {
    return room && room->Type == roomType && room->IsForeshow == 0;
}

int FurnitureQueries::GetRoomFurConsumeCurrencyNum(Room room, const std::string& roomType, int priceType) {
    int cost = 0;
    if (counts(room, roomType))
        for (auto group : GetFurGroupsByRoomId(room->Id)) cost += costOf(group, priceType);
    return cost;
}

int FurnitureQueries::GetRoomLockFurConsumeCurrencyNum(Room room, const std::string& roomType, int priceType) {
    auto player = VUserData::Current();
    if (!player || !counts(room, roomType)) return 0;
    auto unlocked = player->ownedHouses->getUnlockedRoom(room);
    if (!unlocked) return GetRoomFurConsumeCurrencyNum(room, roomType, priceType);
    int cost = 0;
    for (auto& bought : unlocked->furnitureGroups())
        if (auto group = bought->entry()) cost += costOf(group, priceType, bought);
    return cost;
}

using RoomCost = int (*)(Room, const std::string&, int);
static Dict<int, int> costs(RoomCost cost, const std::string& roomType, int priceType) {
    Dict<int, int> byRoom;
    for (auto room : Tables::GetRoom().entries) byRoom[room->Id] = cost(room, roomType, priceType);
    return byRoom;
}

static int sum(const Dict<int, int>& costs) {
    int all = 0;
    for (auto& [room, cost] : costs) all += std::max(cost, 0);
    return all;
}

Dict<int, int> FurnitureQueries::GetAllRoomFurConsumeCurrency(const std::string& roomType, int priceType) {
    return costs(GetRoomFurConsumeCurrencyNum, roomType, priceType);
}

Dict<int, int> FurnitureQueries::GetAllRoomLockFurConsumeCurrency(const std::string& roomType, int priceType) {
    if (!VUserData::Current()) return {};
    return costs(GetRoomLockFurConsumeCurrencyNum, roomType, priceType);
}

int FurnitureQueries::GetAllMainRoomFurConsumeCoinTotalNum() {
    return sum(GetAllRoomFurConsumeCurrency(VGameTableTools::ROOM_TYPE_MAIN, VGameTableTools::coinFurniturePriceType));
}

int FurnitureQueries::GetAllMainRoomLockFurConsumeCoinTotalNum() {
    return sum(
        GetAllRoomLockFurConsumeCurrency(VGameTableTools::ROOM_TYPE_MAIN, VGameTableTools::coinFurniturePriceType));
}

Row<VTableToy::Entry> FurnitureQueries::FindFurnitureToy(int furnitureId) {
    return First(Tables::GetToy().entries, [&](auto toy) { return toy->FurnitureId == furnitureId; });
}

FurnitureQueries::Views FurnitureQueries::FindToyFurnitureGroupViews(const Views& views) {
    Views found;
    for (auto toy : Tables::GetToy().entries) {
        auto shows = [&](auto& view) {
            auto group = view->GetData();
            auto furniture = group ? group->decoratedFurnitureEntry() : nullptr;
            return furniture && furniture->Id == toy->FurnitureId;
        };
        if (auto view = std::ranges::find_if(views, shows); view != views.end()) found.push_back(*view);
    }
    return found;
}

Rows<VTableToy> FurnitureQueries::FindToysInCurrentRoom(const Views& views) {
    return Where(Tables::GetToy().entries, [&](auto toy) {
        return std::ranges::any_of(views, [&](auto& view) {
            auto group = view->GetData() ? view->GetData()->entry() : nullptr;
            return group && Holds(group->SelectShow, toy->FurnitureId);
        });
    });
}
