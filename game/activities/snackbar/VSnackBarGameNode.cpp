#include "game/activities/snackbar/VSnackBarGameNode.h"

#include "game/activities/snackbar/VSnackBarHelper.h"

TYPE_NAME(VSnackBarGameNode, "VSnackBarGameNode");

void VSnackBarGameNode::Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData> runtime) {
    const auto target = runtime->Noted<VSnackBarHelper::RandomResult>();
    StartEmpty(VSnackBarHelper::SnackBarCfg()->ShowStep, VSnackBarHelper::PictureOf(target->Id));
    TxtMaterialNum->text = std::to_string(target->Count);
    VSnackBarHelper::_isMaterialUnlock = false;
}

void VSnackBarGameNode::OnMoveMade() {
    if (AddStep()) VSnackBarHelper::_isMaterialUnlock = true;
}
