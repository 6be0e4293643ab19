#include "game/activities/weekly/VMainWeeklyChallengeCompleteDialog.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainWeeklyChallengeCompleteDialog, "Main_Weekly_Challenge_Complete_Dialog");

void VMainWeeklyChallengeCompleteDialog::Show() {
    constexpr const char* name = "Main_Weekly_Challenge_Complete_Dialog";
    if (auto dialog = VUIManager::PushDialogIfNotExist<VMainWeeklyChallengeCompleteDialog>(name)) dialog->Init();
}

void VMainWeeklyChallengeCompleteDialog::Init() {
    const VUserChallengeData& challenge = VChallengeHelper::Data();
    labelPassCount->text = std::to_string(VChallengeHelper::PassedLevels());
    labelCostStep->text = std::to_string(challenge.stepUsed);
    labelObtainTicket->text = std::to_string(challenge.ticketsInChallenge());
    eventRoom->SetActive(VGameTableTools::GetNewestEventRoom() > 0);
}

// It opens on the map or in the event's room, so never in a main one.
void VMainWeeklyChallengeCompleteDialog::OnEnterMainRoom() { Leave(VGameTableTools::GetNewestMainRoom(), false); }

void VMainWeeklyChallengeCompleteDialog::OnEnterEventRoom() {
    const int room = VGameTableTools::GetNewestEventRoom();
    Leave(room, room == VUserData::Current()->ownedHouses->currentRoom()->id());
}

// The map leads home by itself when it closes, into what is the current room then.
void VMainWeeklyChallengeCompleteDialog::Leave(int room, bool isAlreadyThere) {
    auto map = VUIManager::FindDialogByName(VChallengeLogic::MAP_DIALOG);
    CloseDialog();
    if (room <= 0) return;
    if (map) {
        VUserData::Current()->ownedHouses->setCurrentRoom(VTableManager::GetRoomByID(room));
        Send<GameEvents::CloseWeeklyChallenge>();
    } else if (!isAlreadyThere) {
        EnterRoom(room);
    }
}

void VMainWeeklyChallengeCompleteDialog::EnterRoom(int room) {
    if (!Ask<GameEvents::CheckRoomBundleIsReadyForId>(room)) return GameUtils::Prompt("TID_CODE_ROOM_DOWNLOADING");
    Send(GameEvents::GoToRoomForId::Create(room, false, true));
    Send(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom::Create(room));
}
