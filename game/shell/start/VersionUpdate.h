// What the server answers when it is asked for a newer client.
#pragma once
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "engine/data/JsonFwd.h"

namespace VJson {
struct reward {
    int id = 0, count = 0;  // of the item table
};
struct VersionUpdateContent {
    MEMBER_ENUM(UpdateType, NONE, SUGGEST_UPDATE, MUST_UPDATE, NO_NEED_UPDATE)
    std::string err_code, version_update_title, version_update_content;
    UpdateType update_type{};
    List<reward> update_rewards;
    void FromJson(const Json& from);  // raises Error for an unknown type
};
}  // namespace VJson
