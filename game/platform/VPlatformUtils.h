// The device. NOT THERE YET: one in Chinese with 4 GB of memory.
#pragma once
#include <cstdint>
#include <string>

class VPlatformUtils {
public:
    static VPlatformUtils& Instance() {
        static VPlatformUtils device;
        return device;
    }
    std::string GetSystemLanguage() const { return "CHS"; }
    int64_t GetTotalMemory() const { return 4096; }  // MB
};
