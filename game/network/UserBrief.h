// Some fields of another player's save.
#pragma once
#include "engine/data/Record.h"

namespace VJson {
struct UserBrief {
    std::string Uid;
    JsonValue Data;  // the fields that were asked for
    int UpdatedAt = 0;
    JsonValue extraInfoData;  // null when there is none
};

// What a request for briefs may ask for besides fields of the save.
struct BatchOptionsInfo : JsonDataBase<BatchOptionsInfo> {
    SAVED(bool, is_need_guild_info) = false;
    SAVED(List<std::string>, guild_fields);
};
}  // namespace VJson
