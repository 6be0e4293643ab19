// Which features are open to the player, and which is to be announced: the table new_feature.
#pragma once
#include "game/tables/VTableManager.h"

class VNewFeatureUtils {
public:
    using Feature = Row<VTableNewFeature::Entry>;

    static bool IsFeatureUnlocked(const std::string& name);
    static Feature GetEntryOpenByLevel(int level);  // of those that are due, the one that opened first
    static Feature GetSpecialCheckFeature();        // the weekly challenge, for saves from before it was announced
    static bool IsFeaturePoped(const std::string& id);
    static std::string GetNewFeatureDesc(const std::string& name);  // its title
};
