// Which pack is on offer, and the processor in force that decides it. Both change: ask for them each time.
#pragma once
#include "game/shop/packageline/IPackageProcessor.h"

class BeginnerPackageLineHelper {
public:
    // A preference; limited packs add their id.
    static constexpr const char* LAST_SHOW_TIME = "beginner_pack_line_last_show_time";
    enum class Mode { None, OnePack, PackageLine };  // numbers of the feature table
    static Mode ModeOfFeature();

    static Shared<IPackageProcessor> CurrentPackageProcessor();
    static IPackageProcessor::Product CurrentPackage();  // none when nothing is on offer
};
