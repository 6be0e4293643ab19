// What the juice station sells in a period, as its row of collection_cooking says it. Orders are told apart by their
// place in the row, juices by their colour.
#pragma once
#include "engine/core/Dict.h"
#include "game/tables/defs/VTableCollectionCooking.h"

struct JuiceCollection {
    std::string type;       // "red"
    int resourceCount = 0;  // fruits for one glass
    std::string iconPath;
};
struct JuiceOrder {
    int id = -1;
    int rewardCount = 0;            // points
    Dict<std::string, int> juices;  // glasses, by colour
};
struct JuiceReward {
    int priceNum = 0;  // points
    int chestId = 0;
};

struct JuiceMenu {
    static JuiceMenu Of(const VTableCollectionCooking::Entry& row);
    const JuiceCollection& Juice(const std::string& color) const;
    int FruitsFor(const JuiceOrder& order, const std::string& color) const;
    int TotalScore() const;

    List<JuiceCollection> juices;
    List<JuiceOrder> orders;
    List<JuiceReward> rewards;
};
