// The processor in force. It changes: ask for it each time.
#pragma once
#include "game/shop/packageline/IPackageProcessor.h"

class BeginnerPackageLineHelper {
public:
    static constexpr const char* LAST_SHOW_TIME = "beginner_pack_line_last_show_time";
    static inline Shared<IPackageProcessor> CurrentPackageProcessor;
    static void SetProcessor(Shared<IPackageProcessor> processor);
    static std::string NameOfProcessor();
    static IPackageProcessor::Product CurrentPackage();  // none when nothing is on offer
};
