#include "game/shell/popup/VMainGetCoinDialog.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainGetCoinDialog, "Main_Get_Coin_Dialog");

void VMainGetCoinDialog::ShowForTickets() {
    auto beforeItOpens = [](Ref<VGameDialogBase> dialog) { dialog->FaceElements = FaceElementTypes::Currency_Ticket; };
    VUIManager::PushDialog<VMainGetCoinDialog>("Main_Get_Coin_Dialog", {.dialogAwakeCallBack = loose(beforeItOpens)})
        ->Init(false);
}

void VMainGetCoinDialog::Init(bool isCoin) {
    _isCoin = isCoin;
    for (auto& part : {lblCoinTitle->object, lblCoinContent->object, imgCoinContent->object}) part->SetActive(isCoin);
    for (auto& part : ticketParts) part->SetActive(!isCoin);
}

void VMainGetCoinDialog::OnConfirm() {
    if (_isCoin) return VGameStartButton::CloseAndPrepareNextLevel(this);
    const VChallengeNode node = VChallengeHelper::GetCurrentNode();
    const bool isOpen = VUserData::Current()->challengeData->state == VPeriodState::OPEN;
    if (!isOpen || node.type != VChallengeNode::NodeType::LEVEL) return CloseDialog();  // nobody would take the mask
    CloseAndPreserveMask(loose([node] { Send(GameEvents::ChallengeOpenNode::Create(node)); }),
                         !VEliteTournamentHelper::IsEventRunning());
}
