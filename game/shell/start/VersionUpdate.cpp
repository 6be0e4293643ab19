#include "game/shell/start/VersionUpdate.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"

void VJson::VersionUpdateContent::FromJson(const Json& from) {
    if (!from.is_object()) return;
    err_code = TextOf(from, "err_code");
    version_update_title = TextOf(from, "version_update_title");
    version_update_content = Replace(TextOf(from, "version_update_content"), R"(\\n)", "\n");
    const Json& kind = ChildOf(from, "update_type");  // its name or its number
    std::string type = kind.is_string() ? kind.get<std::string>() : PrintJson(kind);
    auto known = ParseEnum<UpdateType>(type);
    if (!known) throw Error("unknown update_type \"" + type + "\"");
    update_type = *known;
    update_rewards.clear();
    const Json& rewards = ChildOf(from, "update_rewards");
    if (!rewards.is_array()) return;
    for (const Json& r : rewards)
        if (r.contains("id") && r.contains("count"))
            update_rewards.push_back({static_cast<int>(IntOf(r, "id")), static_cast<int>(IntOf(r, "count"))});
}
