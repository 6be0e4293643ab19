// The processor in force. It changes: ask for it each time.
#pragma once
#include "game/shop/packageline/IPackageProcessor.h"

class BeginnerPackageLineHelper {
public:
    static constexpr const char* LAST_SHOW_TIME = "beginner_pack_line_last_show_time";
    enum class Mode { None, OnePack, PackageLine };  // numbers of the feature table
    static Mode ModeOfFeature();

    static Shared<IPackageProcessor> CurrentPackageProcessor();
    static IPackageProcessor::Product CurrentPackage();  // none when nothing is on offer
};
