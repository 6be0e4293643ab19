// Shows packages outside the shop. NOT THERE YET: their own templates and times; they are over, unless a test says so.
#pragma once
#include "game/resources/VResourceManager.h"
#include "game/shop/PackageEntry.h"

class VPackageExtendShowHelp {
public:
    static inline int secondsLeft = 0;
    static int GetPackageCountDown(const PackageEntry&) { return secondsLeft; }
    static Ref<SceneObject> ShowPackageRegionTemplate(const PackageEntry& package, const Ref<SceneObject>& parent) {
        const bool isPass = package.ShowType == PackageShowType::BattlePass;
        return VResourceManager::CreateSync<SceneObject>(isPass ? "Widgets/Continue_Pass" : "Widgets/Continue_Package",
                                                         parent);
    }
};
