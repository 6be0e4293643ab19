#include "game/activities/snackbar/VSnackBarGameNode.h"

#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/tables/defs/VTableSnackMaterial.h"

TYPE_NAME(VSnackBarGameNode, "VSnackBarGameNode");

void VSnackBarGameNode::Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData> runtime) {
    const auto target = runtime->Noted<VSnackBarHelper::RandomResult>();
    Empty(VSnackBarHelper::SnackBarCfg()->ShowStep,
          VSnackBarHelper::GetResPath(VTableManager::GetSnackMaterialByID(target->Id)->DetailIcon));
    TxtMaterialNum->text = std::to_string(target->Count);
    VSnackBarHelper::_isMaterialUnlock = false;
}

void VSnackBarGameNode::OnMoveMade() {
    if (AddStep()) VSnackBarHelper::_isMaterialUnlock = true;
}
