#include "game/account/login/ServerConfig.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/account/VChannelInfo.h"
#include "game/platform/VPlatformUtils.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/start/StorePage.h"
#include "game/shell/start/VersionUpdate.h"

static std::optional<int> numberAt(const Json& config, const char* key) {
    const Json& value = ChildOf(config, key);
    int number = 0;
    if (!TryParse(value.is_string() ? value.get<std::string>() : PrintJson(value), number)) return std::nullopt;
    return number;
}

static bool namesOurChannel(const Json& config, const char* key) {
    return Split(TextOf(config, key), ',').Contains(Lower(VChannelInfo::GetChannelName()));
}

static void applyVersions(const Json& config) {
    const char* urlKey = VPlatformUtils::Instance().GetPlatform() == "iOS" ? "ios_url" : "googleplay_url";
    if (ChildOf(config, urlKey).is_string()) {
        KnowStorePage(Replace(TextOf(config, urlKey), "\\", ""));
        Log::Info("shop update url = {0}", VGameConfig::ShopUpdateUrl);
    }
    bool isForced = numberAt(config, "min_version") > VGameConfig::NativeVersion;
    if (isForced || numberAt(config, "current_version") > VGameConfig::NativeVersion)
        Send(GameEvents::GameVersionUpdate::Create(isForced, Shared<VJson::VersionUpdateRequest>::Make()));
}

static void applyContacts(const Json& config) {
    const std::pair<const char*, std::string&> contacts[] = {{"qq_group_id", VGameConfig::QQ_GROUP_ID},
                                                             {"qq_ios_id", VGameConfig::QQ_IOS_KEY},
                                                             {"qq_android_id", VGameConfig::QQ_ANDROID_KEY},
                                                             {"wx_id", VGameConfig::WX_PUBLIC_ID}};
    for (auto& [key, setting] : contacts)
        if (std::string value = TextOf(config, key); !GameUtils::IsConfigStringNull(value)) setting = value;
}

static void applyCertification(const Json& config) {
    ServerSwitches& switches = VGameRuntime::server;
    if (auto on = numberAt(config, "certification_enable_new"); on && config.contains("certification_channels"))
        switches.CertificationEnabled = *on != 0 && namesOurChannel(config, "certification_channels");
    if (auto on = numberAt(config, "certification_popup")) switches.CertificationPopEnabled = *on != 0;
    if (auto on = numberAt(config, "certification_underage")) switches.CertificationUnderageEnabled = *on != 0;
    if (config.contains("certification_underage_new") && config.contains("certification_underage_channels")) {
        Log::Info("use certification new underage config");
        constexpr int off = 0;  // also when it cannot be read, unlike all other switches
        switches.CertificationUnderageEnabled = numberAt(config, "certification_underage_new").value_or(off) != 0 &&
                                                namesOurChannel(config, "certification_underage_channels");
    }
    if (auto mode = numberAt(config, "real_name_enable")) VGameConfig::REARL_NAME_CERT_ENABLE_MODE = *mode;
}

void ApplyServerConfig(const Json& config) {
    applyVersions(config);
    applyContacts(config);
    applyCertification(config);
    if (ChildOf(config, "version_compat_fix").is_string())
        Send(GameEvents::ReceiveServeVersionMap::Create(TextOf(config, "version_compat_fix")));
    if (auto on = numberAt(config, "nickname_edit")) VGameRuntime::SetNicknameEditEnabled(*on != 0);
}
