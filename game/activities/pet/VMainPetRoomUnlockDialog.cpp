#include "game/activities/pet/VMainPetRoomUnlockDialog.h"

#include "game/activities/pet/VPetData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPetRoomUnlockDialog, "Main_Pet_Room_Unlock_Dialog");

void VMainPetRoomUnlockDialog::Start() {
    VUserData::Current()->PetData->IsPetRoomUnlockShow = true;
    VLocalizeLabel::SetText(descLabel, "TID_UI_PET_ROOM_UNLOCK_DESC", GameUtils::Localization("TID_STORY_NAME_CORGI"));
}

void VMainPetRoomUnlockDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    _appearFinished = true;
}

void VMainPetRoomUnlockDialog::OnClose() {
    if (_appearFinished) VGameDialogBase::OnClose();
}
