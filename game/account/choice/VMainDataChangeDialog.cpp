#include "game/account/choice/VMainDataChangeDialog.h"

#include "game/account/VAccountManager.h"
#include "game/account/choice/SaveSummary.h"
#include "game/account/choice/VMainDataConfirmDialog.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainDataChangeDialog, "Main_Data_Change_Dialog");

using Report = BiEvents::VGB_ChooseData;

void VMainDataChangeDialog::Init(const Ref<VUserData>& localData, const Ref<VUserData>& serverData) {
    _localData = localData;
    _serverData = serverData;
    _stat = {*serverData, *localData, Report::BI_CHOOSE_DATA_SLOT_CONFLICT};
    SaveSummary{txtLevelLocal, txtTimeLocal, txtGemLocal, txtCoinLocal, txtHouseLocal, imgHouseLocal}.Show(
        *localData, "TID_CODE_LEVEL");
    SaveSummary{txtLevelSvr, txtTimeSvr, txtGemSvr, txtCoinSvr, txtHouseSvr, imgHouseSvr}.Show(*serverData,
                                                                                               "TID_CODE_LEVEL");
    txtTitleWaitToChoose->object->SetActive(true);
}

void VMainDataChangeDialog::AskToConfirm(bool isLocal) {
    auto dialog = VUIManager::PushDialog<VMainDataConfirmDialog>(VMainDataConfirmDialog::TemplateName);
    dialog->Init(isLocal ? *_localData : *_serverData, isLocal, own([this](bool local) { OnConfirmCallback(local); }));
    VLocalizeLabel::SetText(dialog->txtContent, "TID_CODE_DATE_CHOOSE");
}

void VMainDataChangeDialog::OnConfirmCallback(bool isLocal) {
    LoginProgress& login = VGameNetwork::login;
    if (login.Stage() != LoginStage::Choosing) return;  // he has confirmed twice, or a new login asks anew
    login.Note(LoginChange::Choose);
    _stat.chooseResult = isLocal ? Report::BI_CHOOSE_DATA_LOCAL : Report::BI_CHOOSE_DATA_SERVER;
    Send(_stat.CreateBIEvent());
    auto choice = isLocal ? VRecordMergeResult::UseLocal : VRecordMergeResult::UseServer;
    auto settle = loose([choice] {
        if (VGameNetwork::login.Stage() == LoginStage::Settling) VAccountManager::Instance()->ProcessUserChoice(choice);
    });
    constexpr double closingFirst = 0.1;  // seconds: this dialog has begun to close by then
    RoutineExtensions::DoDelay(settle, closingFirst);
    if (!gone()) CloseDialog();
}
