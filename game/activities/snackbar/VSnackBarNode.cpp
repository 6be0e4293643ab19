#include "game/activities/snackbar/VSnackBarNode.h"

#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/level/VEraseManager.h"

TYPE_NAME(VSnackBarNode, "VSnackBarNode");

void VSnackBarNode::Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData> runtime) {
    const auto target = runtime->Noted<VSnackBarHelper::RandomResult>();
    ImgIcon->sprite = VSnackBarHelper::PictureOf(target->Id);
    TxtNum->text = std::to_string(target->Count);
}

void VSnackBarNode::OnClick() {
    if (!VMatch3::VEraseManager::IsInM3()) Send<SnackBarEvents::OpenDialog>();
}
