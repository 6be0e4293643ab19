#include "game/shell/start/VersionUpdate.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

static Json requestWith(const Json& params) { return {{"language", "chs"}, {"params", params}}; }

VJson::VersionUpdateInfo::VersionUpdateInfo() {
    platform = "ANDROID";  // meant: on every device
    group = std::to_string(VGameRuntime::CurrentABTestGroup());
    native_version = std::to_string(VGameConfig::NativeVersion);
    is_end_level = VGameTableTools::IfPassEndLevel() ? "1" : "0";
    is_last_room = VGameTableTools::IfLastRoomFinish() ? "1" : "0";
}

Json VJson::VersionUpdateInfo::WriteDebugJson() {
    return {{"platform", "ANDROID"}, {"group", "1"},        {"native_version", "20"},
            {"is_end_level", "1"},   {"is_last_room", "0"}, {"is_last_event_room", "0"}};
}

Json VJson::VersionUpdateRequest::WriteJson() {
    paramMap = {};
    return requestWith(ToJson(paramMap));
}

Json VJson::VersionUpdateRequest::WriteDebugJson() { return requestWith(VersionUpdateInfo::WriteDebugJson()); }

void VJson::VersionUpdateContent::FromJson(const Json& from) {
    if (!from.is_object()) return;
    err_code = TextOf(from, "err_code");
    version_update_title = TextOf(from, "version_update_title");
    // A line break comes as two backslashes and an n.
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
