// The device. NOT THERE YET: one in Chinese with 4 GB of memory, which notifies and rates nothing.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Dict.h"
#include "game/runtime/VRandom.h"

class VPlatformUtils {
public:
    static VPlatformUtils& Instance() {
        static VPlatformUtils device;
        return device;
    }
    // The game's code for each language that devices name.
    static inline const Dict<std::string, std::string> LangMap{
        {"zhs", "CHS"}, {"zh", "CH"}, {"en", "EN"}, {"de", "DE"}, {"fr", "FR"}, {"it", "IT"},
        {"ja", "JP"},   {"ko", "KR"}, {"es", "ES"}, {"ru", "RU"}, {"th", "TH"}, {"pt", "PT"},
        {"in", "IN"},   {"id", "IN"}, {"nl", "DU"}, {"tr", "TR"}};

    std::string GetUUID() const { return "device"; }
    static std::string GenUUID(int length) {  // lower-case letters
        std::string id;
        while (length-- > 0) id += static_cast<char>('a' + VRandom::NextRandom(26));
        return id;
    }
    std::string GetPlatform() const { return "Android"; }
    std::string GetSystemLanguage() const { return "CHS"; }
    std::string GetPlatformVersion() const { return "14"; }
    int64_t GetTotalMemory() const { return 4096; }  // MB
    void ClearNotifications() {}
    void RequestNotificationAuthorization() {}
    void RateApp(const std::string& /*appId*/) {}
    void OpenNotificationSettings() {}
    void SaveImageToGallery(const std::string& /*folder*/, const std::string& /*imagePath*/) {}
};
