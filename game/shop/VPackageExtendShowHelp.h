// Which packs can be offered when a level runs out, and how one is shown there.
#pragma once
#include "game/resources/VResourceManager.h"
#include "game/shop/PackageEntry.h"

class VPackageExtendShowHelp {
public:
    // How far an offer has come, for analytics.
    static constexpr const char *STEP_ICON = "icon", *STEP_POP = "pop", *STEP_BUY_IAP = "iap",
                                *STEP_IAP_SUCCESS = "success";
    using Offers = List<Shared<PackageEntry>>;

    // The first is to be offered. isEnsured: also to who has never paid and has gems enough.
    static Offers GetShowPackageEntries(const Shared<VMatch3::VEraseRuntimeData>& runtimeData, bool& isEnsured);
    static Offers GetShowContinueBaseIapEntries();  // a pack of gems, for when there is no other offer
    static bool HasUserPaid();
    static int GetPackageCountDown(const PackageEntry& package);
    static Ref<SceneObject> ShowPackageRegionTemplate(const PackageEntry& package, const Ref<SceneObject>& parent);
};
