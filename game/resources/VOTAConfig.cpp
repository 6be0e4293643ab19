#include "game/resources/VOTAConfig.h"

#include "game/runtime/VGameConfig.h"

static std::string contentOf(const std::string& root, int version) {
    return Format("{0}/{1}/{2}", root, version, VOTAConfig::OTAServerUrlPlatform);
}

List<std::string> VOTAConfig::ServerOptions() {
    return {VGameConfig::OTAServerUrlRoot, VGameConfig::OTAServerUrlRoot1, VGameConfig::OTAServerUrlRoot2};
}

// Until a version is applied it is the first root's, whichever was in use in the last run.
std::string VOTAConfig::OTAServer() {
    return otaServer_.empty() ? contentOf(VGameConfig::OTAServerUrlRoot, OTAVersion) : otaServer_;
}

std::string VOTAConfig::FolderOf(int version) { return contentOf(GetCurrentOTAServerRoot(), version); }

static void remember(const std::string& root) {
    Preferences.SetString(VOTAConfig::KEY_LAST_TIME_SUCCESS_ASSET_SERVER, root);
    Preferences.Save();
}

std::string VOTAConfig::GetCurrentOTAServerRoot() {
    if (CurrentChosenOTAServerUrl.empty()) {
        const std::string stored = Preferences.GetString(KEY_LAST_TIME_SUCCESS_ASSET_SERVER);
        CurrentChosenOTAServerUrl = stored.empty() ? VGameConfig::OTAServerUrlRoot : stored;
        remember(CurrentChosenOTAServerUrl);
    }
    return CurrentChosenOTAServerUrl;
}

// From a root that is none of the three it goes to the second.
void VOTAConfig::SwitchOTAServerRoot() {
    Log::Warning("Switching ota server root... CurrentChosenOTAServerUrl is {0}", CurrentChosenOTAServerUrl);
    const List<std::string> options = ServerOptions();
    int& index = _currentChosenOTAServerIdx;
    if (index < 0) index = std::max(options.IndexOf(CurrentChosenOTAServerUrl), 0);
    index = (index + 1) % options.Count();
    CurrentChosenOTAServerUrl = options[static_cast<size_t>(index)];
    remember(CurrentChosenOTAServerUrl);
    otaServer_ = contentOf(CurrentChosenOTAServerUrl, CurrentOTAVersion);
    Log::Warning("Switching ota server root... OTAServer is {0}", otaServer_);
}

void VOTAConfig::ApplyOTAVersion(int otaVer) {
    otaServer_ = contentOf(GetCurrentOTAServerRoot(), otaVer);
    CurrentOTAVersion = otaVer;
}
