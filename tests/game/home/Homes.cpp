#include "tests/game/home/Homes.h"

#include "engine/data/Json.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

static Json savedRoom(const GivenRoom& room) {
    Json groups = Json::array();
    for (auto& group : room.groups)
        groups.push_back({{"furnitureGroupId", group.id},
                          {"state", group.isBought ? "decorated" : "unlocked"},
                          {"selectShowId", group.look},
                          {"ownedSelectShowIds", static_cast<const std::vector<int>&>(group.ownedLooks)}});
    return {{"roomId", room.id}, {"furnitureGroups", groups}};
}

Ref<VRoomData> GiveRooms(const List<GivenRoom>& rooms, int houseId) {
    Json house{{"houseId", houseId}, {"rooms", Json::array()}};
    for (auto& room : rooms) house["rooms"].push_back(savedRoom(room));
    auto houses = VUserData::Current()->ownedHouses.get();
    houses->FromJson({{"houses", Json::array({house})},
                      {"ownedFurnitureGroupIds", Json::array()},
                      {"ownedFurnitureIds", Json::array()}});
    return houses->currentRoom();
}

void Furnish(Ref<VRoomData> room, int groupCount) {
    for (; groupCount > 0; --groupCount) {
        auto group = First(room->iconShowingFurnitureGroups());
        if (!group) return;
        group->decorate();
        group->decorateWith(1, false);
        ASSERT_FALSE(group->selectShowIdInvalid());
    }
}

static void addRoom(int id, const char* type, int nextRoom) {
    auto text = [](int number) { return std::to_string(number); };
    Put(VTableManager::GetRoom(), {{{"ID_ID", text(id)},
                                    {"ID_ORDER", text(id)},
                                    {"ID_TYPE", type},
                                    {"ID_TITLE", "TID_ROOM_1"},
                                    {"ID_NEXT_ROOM", text(nextRoom)},
                                    {"ID_INIT_FUR_GROUP", "1"},
                                    {"ID_IN_DESIGN_FUR_GROUP", "2"}}});
    for (int group : {id * 10 + 1, id * 10 + 2}) {
        Put(VTableManager::GetFurnitureGroup(), {{{"ID_ID", text(group)},
                                                  {"ID_ROOM_ID", text(id)},
                                                  {"ID_ORDER", text(group)},
                                                  {"ID_PRICE_NUM", "100"},
                                                  {"ID_SELECT_SHOW_1", text(group * 10 + 1)},
                                                  {"ID_SELECT_SHOW_2", text(group * 10 + 2)},
                                                  {"ID_SELECT_SHOW_3", text(group * 10 + 3)}}});
        for (int look = 1; look <= 4; ++look)
            Put(VTableManager::GetFurniture(), {{{"ID_ID", text(group * 10 + look)}}});
    }
}

void AddMoonCurrency() {
    Put(VTableManager::GetItem(),
        {{{"ID_ID", "501"}, {"ID_TYPE", "festival_currency"}, {"ID_TYPE_PARAM", "moon"}, {"ID_ICON", "star"}}});
}

void UseSmallWorld() {
    Fill(VTableManager::GetRoom(), {});
    Fill(VTableManager::GetFurnitureGroup(), {});
    Fill(VTableManager::GetFurniture(), {});
    addRoom(1, "main", 2);
    addRoom(2, "main", 3);
    addRoom(3, "main", 4);
    addRoom(4, "main", 0);
    addRoom(1002, "event", 0);
    addRoom(71, "festival", 72);
    addRoom(72, "festival", 0);
    addRoom(81, "pet", 0);
    addRoom(91, "palace", 0);
    Put(VTableManager::GetRoom(), {{{"ID_ID", "4"}, {"ID_IS_FORESHOW", "1"}}});
    auto house = [](const char* id, const char* type, const char* first, const char* second = "0",
                    const char* third = "0") {
        return Cells{{"ID_ID", id},        {"ID_ORDER", id},      {"ID_HOUSE_TYPE", type},
                     {"ID_ROOM_1", first}, {"ID_ROOM_2", second}, {"ID_ROOM_3", third}};
    };
    Fill(VTableManager::GetHouse(),
         {house("2", "main", "3", "1002", "4"), house("1", "main", "1", "2"), house("7", "festival", "71", "72"),
          house("8", "pet", "81"), house("9", "palace", "91")});
    Fill(VTableManager::GetFestival(), {{{"ID_ID", "1"},
                                         {"ID_PLATFORM_ID", "moon"},
                                         {"ID_PLATFORM", "ALL"},
                                         {"ID_TITLE", "TID_HOUSE_2"},
                                         {"ID_FESTIVAL_HOUSE_ID", "7"},
                                         {"ID_CURRENCY_ID", "501"},
                                         {"ID_FESTIVAL_INITIAL_CUR_NUM", "50"},
                                         {"ID_FESTIVAL_ROOM_ID_1", "71"},
                                         {"ID_FESTIVAL_ROOM_ID_2", "72"}}});
    AddMoonCurrency();
    VGameTableTools::Reset();
}
