/*
 * One dialog serves two purposes: a plain notice that all rooms are finished, and an invitation
 * that leads to a room when it closes. The invitation appears only if the downloads for that room
 * are ready, and it leaves the trip in _closeCallback for OnClose to run. An Init has to follow
 * the push, since it sets the texts and the close button.
 */
#include "game/room/dialogs/VMainAllCompleteDialog.h"

#include "game/events/Ask.h"
#include "game/home/logic/VRoomNewsLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/dialogs/VRoomEntranceDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainAllCompleteDialog, "Main_All_Complete_Dialog");

static int latestRoomOfLastVersion() { return Preferences.GetInt(VRoomNewsLogic::KEY_PRE_LATEST_ROOM, 1); }

void VMainAllCompleteDialog::ShowForRoomAllFinish() {
    VUIManager::PushDialog<VMainAllCompleteDialog>("Main_All_Complete_Dialog")->InitForRoomAllFinish();
}

bool VMainAllCompleteDialog::CanLeadToRoom(int roomId) {
    auto house = VGameTableTools::FindHouseForRoom(roomId);
    // The house is tested first because its Id goes into the bundle name below.
    return house && Ask<GameEvents::CheckRoomBundleIsReadyForId>(VGameTableTools::GetLatestRoom()->Id) &&
           Ask<GameEvents::CheckRoomBundleIsReadyForId>(roomId) &&
           VResourceManagerEx::IsLatestReady(VAssetBundleName(Format("house_{0}", house->Id))) &&
           VResourceManagerEx::IsLatestReady(VAssetBundleName("character_common"));
}

Ref<VMainAllCompleteDialog> VMainAllCompleteDialog::ShowForRoomAllFinishAndGo() {
    // Null tells the caller that no dialog was opened.
    if (!CanLeadToRoom(latestRoomOfLastVersion())) return nullptr;
    auto dialog = VUIManager::PushDialog<VMainAllCompleteDialog>("Main_All_Complete_Dialog");
    dialog->InitForRoomAllFinishAndGo();
    return dialog;
}

void VMainAllCompleteDialog::InitForRoomAllFinish() {
    goCloseBtn->SetActive(false);
    VLocalizeLabel::SetText(txtTitle, "TID_CODE_ALLCOMPLETE_TITLE");
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_ALLCOMPLETE_DESC");
    VLocalizeLabel::SetText(txtBtn, "TID_UI_CONFIRM");
}

void VMainAllCompleteDialog::InitForRoomAllFinishAndGo() {
    goCloseBtn->SetActive(true);
    VLocalizeLabel::SetText(txtTitle, "TID_CODE_NEW_VERSION_ROOM_UNLOCKED");
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_NEW_VERSION_ROOM_UNLOCKED_DESC");
    VLocalizeLabel::SetText(txtBtn, "TID_CODE_GO");
    // Room and unlock state are read at closing, so a room that is still locked then just lets the
    // dialog close.
    _closeCallback = [] {
        int roomId = latestRoomOfLastVersion();
        if (VUserData::Current()->ownedHouses->getUnlockedRoom(roomId)) GoToRoomAndClearHint(roomId, true);
    };
}

void VMainAllCompleteDialog::OnClose() {
    VGameDialogBase::OnClose();
    // Emptying the field before the call keeps a second OnClose from starting the trip again.
    std::exchange(_closeCallback, nullptr)();
}
