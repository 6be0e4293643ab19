// The server's answer to whether there is a newer version of the game.
#pragma once
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "engine/data/JsonFwd.h"

namespace VJson {
struct VersionUpdateContent {
    MEMBER_ENUM(UpdateType, NONE, SUGGEST_UPDATE, MUST_UPDATE, NO_NEED_UPDATE)
    struct Reward {
        int id = 0, count = 0;  // of an item
    };
    std::string err_code, version_update_title, version_update_content;
    UpdateType update_type{};
    List<Reward> update_rewards;
    void ReadJson(const Json& json);  // raises an error when there is no update_type that we know
};
}  // namespace VJson
