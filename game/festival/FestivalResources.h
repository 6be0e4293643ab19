// A festival comes in bundles: its own, and one for its house.
#pragma once

struct FestivalResources {
    static bool IsNotOtaResource(const std::string& id);  // it ships with the game
    static bool IsBundleDownloaded(const std::string& bundle);
    static bool IsResourceDownloaded();
    static bool IsResourceLoaded(const std::string& id = {});  // without an id, that festival which needs them now
    static bool IsUIResourceDownloaded();
    static bool LoadUnlessThere(const std::string& id = {});  // false: it is not there yet, and loading begins
    static bool IsHouseResourceDownloaded();
    static bool IsCharacterDownloaded();
    static bool IsRoomIconLoaded();
    static List<std::string> BundlesOf(const std::string& id);  // its own, then that of its house
    static std::string CurrentFestivalTemplatePath();           // where its templates lie
};
