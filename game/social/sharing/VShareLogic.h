// Shares pictures. NOT THERE YET: the device has no app to share them with.
#pragma once
#include "game/platform/PlatformTypes.h"

class VShareLogic : public VLogicBase {
public:
    static std::optional<VSocialPlatformType> CheckSharePlatform(const std::string& /*name*/) { return std::nullopt; }
};
