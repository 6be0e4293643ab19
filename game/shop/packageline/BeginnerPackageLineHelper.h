// The processor in force. It changes: ask for it each time.
#pragma once
#include "game/shop/packageline/IPackageProcessor.h"

class BeginnerPackageLineHelper {
public:
    static constexpr const char* LAST_SHOW_TIME = "beginner_pack_line_last_show_time";
    static inline Shared<IPackageProcessor> CurrentPackageProcessor;
};
