#include "game/level/dialogs/IContinuePackage.h"

#include "game/shop/VPackageExtendShowHelp.h"

void IContinuePackage::Init(Shared<PackageEntry> packageEntry, std::string placeDialogName, std::string levelFlag) {
    _packageEntry = std::move(packageEntry);
    _placeDialogName = std::move(placeDialogName);
    _levelFlag = std::move(levelFlag);
    UpdateUi();
    const std::string productId = std::to_string(_packageEntry->IapEntry->Id);
    Send(BiEvents::VGB_LostPop::Create(_placeDialogName, VPackageExtendShowHelp::STEP_ICON, productId, _levelFlag, ""));
}

void IContinuePackage::OnClick() {
    Send(PackageExtendShowEvents::ShowPackageDialog::Create(_packageEntry, _placeDialogName, _levelFlag));
}
