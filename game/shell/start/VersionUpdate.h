// How the server is asked for a newer client, and what it answers.
#pragma once
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "engine/data/Record.h"

namespace VJson {
// This client and how far its player is, as of the moment in which it is made.
struct VersionUpdateInfo : JsonDataBase<VersionUpdateInfo> {
    VersionUpdateInfo();
    SAVED(std::string, platform);
    SAVED(std::string, group);
    SAVED(std::string, native_version);
    SAVED(std::string, is_end_level);
    SAVED(std::string, is_last_room);
    static Json WriteDebugJson();  // fixed values, for trying the server
};
class VersionUpdateRequest {
public:
    VersionUpdateInfo paramMap;
    Json WriteJson();  // with the values of now
    static Json WriteDebugJson();
};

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
