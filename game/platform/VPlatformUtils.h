// The device. NOT THERE YET: one in Chinese with 4 GB of memory, which notifies and rates nothing.
#pragma once
#include <cstdint>
#include <string>

#include "game/runtime/VRandom.h"

class VPlatformUtils {
public:
    static VPlatformUtils& Instance() {
        static VPlatformUtils device;
        return device;
    }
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
};
