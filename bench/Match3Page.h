#pragma once
#include "game/match3/model/VEraseMapData.h"

namespace VMatch3 {
inline const VEraseMapData& Page() {  // 9 x 9, five colours, refilled from above
    static const VEraseMapData page = [] {
        for (std::string table : {"m3_element", "m3_msg", "m3_swap", "m3_score", "game_config"})
            VTableManager::LoadOneTable(table, Resources::Text("Tables/0/" + table + "_0").value());
        VEraseMapData p;
        p.width = p.height = 9;
        auto& layer = p.layers.emplace_back();
        layer.layer = "OBJECT";
        layer.elements.assign(81, "RANDOM");
        p.targets.emplace_back().name = "FRUIT";
        p.targets[0].count = 1;  // none ever comes, so all moves are made
        auto& creator = p.creators.emplace_back();
        for (std::string color : {"A", "B", "C", "D", "E"}) creator.elements.emplace_back().k = "NORMAL_" + color;
        for (auto& e : creator.elements) e.v = 10;
        for (int x = 0; x < 9; ++x) {
            auto& position = p.genPositions.emplace_back();
            position.x = x;
            position.y = 8;
        }
        return p;
    }();
    return page;
}
}  // namespace VMatch3
