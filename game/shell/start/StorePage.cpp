#include "game/shell/start/StorePage.h"

#include "engine/core/Text.h"
#include "engine/scene/Application.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameConfig.h"

static constexpr const char* KEY = "update_version_url";

void KnowStorePage(const std::string& url) {
    VGameConfig::ShopUpdateUrl = url;
    if (Preferences.GetString(KEY) == url) return;
    Preferences.SetString(KEY, url);
    Preferences.Save();
}

void OpenStorePage() {
    const std::string url =
        VGameConfig::ShopUpdateUrl.empty() ? Preferences.GetString(KEY) : VGameConfig::ShopUpdateUrl;
    std::string scheme = Lower(url.substr(0, url.find("://")));
    List<std::string> known = VGameConfig::ShopUpdateUrlSchemes;
    known.insert(known.end(), {"http", "https"});
    if (scheme.size() < url.size() && known.Contains(scheme)) return Application::openUrl(url);
    Log::Warning("no page of a store: \"{0}\"", url);
    GameUtils::Prompt("TID_CODE_UPDATE_IN_STORE");
}
