#include "tests/game/home/Homes.h"

#include "engine/data/Json.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/queries/Search.h"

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
