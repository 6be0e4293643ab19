#include "game/activities/snackbar/VSnackBarGameNode.h"

#include "game/activities/snackbar/VSnackBarHelper.h"

TYPE_NAME(VSnackBarGameNode, "VSnackBarGameNode");

void VSnackBarGameNode::Init(VMatch3::VEraseMapExtraData::Recipe target) {
    Empty(VSnackBarHelper::SnackBarCfg()->ShowStep,
          VSnackBarHelper::GetResPath(VTableManager::GetSnackMaterialByID(target.Id)->DetailIcon));
    TxtMaterialNum->text = std::to_string(target.Count);
    VSnackBarHelper::IsMaterialUnlock = false;
}

void VSnackBarGameNode::AddScore() {
    if (AddStep()) VSnackBarHelper::IsMaterialUnlock = true;
}
