// A package of the shop beside the offer to go on. A tap opens it; selling it is the shop's business.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/shop/PackageEntry.h"

class IContinuePackage : public VComponentBase {
public:
    void Init(Shared<PackageEntry> packageEntry, std::string placeDialogName, std::string levelFlag);
    Shared<PackageEntry> GetPackageEntry() const { return _packageEntry; }
    CLICK(OnClick, virtual);

protected:
    virtual void UpdateUi() = 0;
    Shared<PackageEntry> _packageEntry;

private:
    std::string _placeDialogName, _levelFlag;
};
