#include "game/activities/pet/VMainLoginPetDialog.h"

#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainLoginPetPreDialog, "Main_Login_Pet_Pre_Dialog");
TYPE_NAME(VMainLoginPetHelpDialog, "Main_Login_Pet_Help_Dialog");
TYPE_NAME(VMainLoginPetDialog, "Main_Login_Pet_Dialog");

// ---- it will come ----
void VLoginPetWaitingDialog::Enabled() {
    if (!UpdateCountdown()) Repeat(0.2, [this] { return UpdateCountdown(); });
}

bool VLoginPetWaitingDialog::UpdateCountdown() {
    const int left = VPetHelper::ActivityPrenoticingCountdown();
    if (left <= 0) return true;
    ShowTime(GameUtils::DurationToHMSOrDayUnified(left));
    return false;
}

static void report(const char* step) { Send(BiEvents::VGB_SendPetsStage::Create("predict", step)); }

void VMainLoginPetPreDialog::ShowForHisTap() {
    VUIManager::PushDialog<VMainLoginPetPreDialog>("Main_Login_Pet_Pre_Dialog")->PlayerShow = true;
}

void VMainLoginPetPreDialog::Start() { report(PlayerShow ? "show" : "system"); }

void VMainLoginPetPreDialog::ShowTime(const std::string& left) {
    if (m_Counting) VLocalizeLabel::SetText(m_Counting, "TID_CODE_LOGIN_PET_TIME", left);
}

void VMainLoginPetPreDialog::OnHelp() {
    report("help");
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Login_Pet_Help_Dialog");
}

void VMainLoginPetPreDialog::OnClose() {
    report("close");
    VGameDialogBase::OnClose();
}

void VMainLoginPetHelpDialog::ShowTime(const std::string& left) {
    VLocalizeLabel::SetText(m_TipText, "TID_CODE_LOGIN_PET_HELP_DESC_1", left);
}

// ---- it is there ----
void VMainLoginPetDialog::Start() {
    VUserData::Current()->PetData->HasClaimed = true;
    VPetHelper::TryUnlockPetRoom();
    Send<PetEvents::NotifyChangePetName>();
    Send(VAchievementEvent::AchievementAction::Create(EAchievementType::GetPet));
}

void VMainLoginPetDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    Send<PetEvents::PetStateChange>();
}

void VMainLoginPetDialog::ClaimPet() {
    if (std::exchange(_claimed, true)) return;
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    auto home = VUIManager::FindDialogByName("Main_Dialog").as<VMainDialog>();
    if (room && room->entry()->PetDisplay != 0 && home && home->GetRoomView()) home->GetRoomView()->AddPet();
    if (VPetHelper::IsRoomDownloaded()) VUIManager::PushDialog<VGameDialogBase>("Main_Pet_Room_Unlock_Dialog");
    OnClose();
}
