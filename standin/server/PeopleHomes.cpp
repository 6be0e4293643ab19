// The pets' rooms of the invented players: friends may visit them.
#include "engine/data/Json.h"
#include "standin/server/Profiles.h"

namespace standin {
namespace {
// As in the tables: the house and its only room, and how many things stand there in how many looks.
constexpr int petHouse = 2601, petRoom = 2601, things = 9, looks = 3;

Json thing(const Person& person, int number) {
    const bool isThere = number * 5 <= person.level;  // he buys one every few levels
    const int look = (person.picture + number) % looks + 1;
    return {{"furnitureGroupId", petRoom * 100 + number},
            {"state", isThere ? "decorated" : "unlocked"},
            {"selectShowId", isThere ? look : 0}};
}

Json homeOf(const Person& person) {
    if (!person.line.contains("pet")) return nullptr;
    Json furniture = Json::array();
    for (int i = 1; i <= things; ++i) furniture.push_back(thing(person, i));
    const Json room{{"roomId", petRoom}, {"decorated", false}, {"furnitureGroups", furniture}};
    const Json house{{"houseId", petHouse}, {"rooms", Json::array({room})}, {"roomIndex", 0}};
    return {{"houses", Json::array({house})},
            {"houseIndex", 0},
            {"ownedFurnitureGroupIds", Json::array()},
            {"ownedFurnitureIds", Json::array()}};
}

const PersonsField homes{"_ownedHouses", homeOf};
}  // namespace
}  // namespace standin
