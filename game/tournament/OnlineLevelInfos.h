// Up to which level the server has released levels, for each group of players.
#pragma once
#include "engine/core/List.h"

namespace VJson {
class OnlineLevelInfos {
public:
    struct OnlineLevelInfo {
        int group = -1, maxLevel = -1;
    };
    void ReadEncodedJsonString(const std::string& text);  // as the login brings it; any other text changes nothing
    int GetMaxLevel(int group) const;                     // -1: none for that group

    List<OnlineLevelInfo> infos;
};
}  // namespace VJson
