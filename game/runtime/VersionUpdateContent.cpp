#include "game/runtime/VersionUpdateContent.h"

#include "engine/data/Json.h"
#include "game/runtime/GameUtils/Data.h"

namespace VJson {
void VersionUpdateContent::ReadJson(const Json& json) {
    if (!json.is_object()) return;
    err_code = TextOf(json, "err_code");
    version_update_title = TextOf(json, "version_update_title");
    version_update_content = Replace(TextOf(json, "version_update_content"), R"(\\n)", "\n");
    const Json& type = ChildOf(json, "update_type");  // its name or its number
    update_type = GameUtils::ParseEnum<UpdateType>(type.is_string() ? type.get<std::string>() : type.dump());
    update_rewards.clear();
    const Json& rewards = ChildOf(json, "update_rewards");
    if (!rewards.is_array()) return;
    for (const Json& r : rewards)
        if (r.contains("id") && r.contains("count"))
            update_rewards.push_back({static_cast<int>(IntOf(r, "id")), static_cast<int>(IntOf(r, "count"))});
}
}  // namespace VJson
