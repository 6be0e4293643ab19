// Chooses the pack that stands beside the price of going on, and opens it at a tap.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/shop/PackageEntry.h"

class VPackageExtendShowLogic : public VLogicBase {
    ON(PackageExtendShowEvents::CheckShowPackageRegion, e);
    ON(VUIEvents::DialogPushBefore, e);
    ON(PackageExtendShowEvents::ShowPackageDialog, e);
    bool Open(const Shared<PackageEntry>& offer);  // false when the offer is over

    std::string _clickShowPackageDialogName;  // only while a tap opens that dialog
};
