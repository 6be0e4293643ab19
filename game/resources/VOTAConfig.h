// Where downloaded content comes from: three servers that hold the same, of which one is in use.
#pragma once
#include <string>

#include "engine/core/List.h"

class VOTAConfig {
public:
    static constexpr int OTAVersion = 430;  // of the content that ships with the app
    static inline int CurrentOTAVersion = OTAVersion;
    static constexpr const char* OTAServerUrlPlatform = "android";
    static constexpr const char* KEY_LAST_TIME_SUCCESS_ASSET_SERVER = "LAST_TIME_SUCCESS_ASSET_SERVER";

    // The folder of a version: its list and the bundles lie in it.
    static std::string OTAServer();  // that of the version in use
    static std::string FolderOf(int version);
    static List<std::string> ServerOptions();  // in the order in which they are tried
    static std::string GetCurrentOTAServerRoot();
    static void SwitchOTAServerRoot();  // to the next one
    static void ApplyOTAVersion(int otaVer);

private:
    static inline std::string CurrentChosenOTAServerUrl, otaServer_;
    static inline int _currentChosenOTAServerIdx = -1;  // not known yet
};
