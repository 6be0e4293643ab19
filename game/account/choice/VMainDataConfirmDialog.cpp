#include "game/account/choice/VMainDataConfirmDialog.h"

#include "game/account/choice/SaveSummary.h"

TYPE_NAME(VMainDataConfirmDialog, "Main_Data_Confirm_Dialog");

void VMainDataConfirmDialog::Init(const VUserData& data, bool isLocal, Callback<bool> confirm, Callback<> cancel) {
    _isLocal = isLocal;
    confirmHdl = std::move(confirm);
    cancelHdl = std::move(cancel);
    goLocal->SetActive(isLocal);
    goSvr->SetActive(!isLocal);
    const SaveSummary server{txtLevelServer, txtTimeServer,  txtGemServer,
                             txtCoinServer,  txtHouseServer, imgHouseServer};
    if (isLocal)
        ShowLocal(data);
    else
        server.Show(data, "TID_CODE_FILE_INFO_LEVEL");
}

void VMainDataConfirmDialog::ShowLocal(const VUserData& data) {
    goLocal->SetActive(true);
    const SaveSummary local{txtLevelLocal, txtTimeLocal, txtGemLocal, txtCoinLocal, txtHouseLocal, imgHouseLocal};
    local.Show(data, "TID_CODE_FILE_INFO_LEVEL");
}

void VMainDataConfirmDialog::OnConfirm() {
    cancelHdl = nullptr;
    std::exchange(confirmHdl, nullptr)(_isLocal);
    CloseDialog();
}

void VMainDataConfirmDialog::OnCancel() {
    confirmHdl = nullptr;
    std::exchange(cancelHdl, nullptr)();
    CloseDialog();
}
