#include "game/account/choice/VMainDataConfirmDialog.h"

#include "game/account/VAccountManager.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainDataConfirmDialog, "Main_Data_Confirm_Dialog");

void SaveSummary::Show(const VUserData& save, const char* levelText) const {
    VLocalizeLabel::SetText(level, levelText, save.GetLevel());
    gems->text = std::to_string(save.GetGems());
    coins->text = std::to_string(save.GetCoins());
    auto newest = save.ownedHouses->NewestMainHouse();
    if (!newest) return;
    VLocalizeLabel::SetText(house, newest->Title);
    housePicture->sprite = VResourceManagerEx::LoadImageOrRaw(newest->Avatar);
}

void VMainDataConfirmDialog::Wake() { VAccountManager::Instance()->IsDataConfirming = true; }

// Also when the stack clears it without closing it.
float VMainDataConfirmDialog::OnPop(Callback<> callback) {
    VAccountManager::Instance()->IsDataConfirming = false;
    return VGameDialogBase::OnPop(std::move(callback));
}

void VMainDataConfirmDialog::Init(const VUserData& data, bool isLocal, Callback<bool> confirm, Callback<> cancel) {
    _isLocal = isLocal;
    confirmHdl = std::move(confirm);
    cancelHdl = std::move(cancel);
    goLocal->SetActive(isLocal);
    goSvr->SetActive(!isLocal);
    SaveSummary local{txtLevelLocal, txtGemLocal, txtCoinLocal, txtHouseLocal, imgHouseLocal};
    SaveSummary server{txtLevelServer, txtGemServer, txtCoinServer, txtHouseServer, imgHouseServer};
    (isLocal ? local : server).Show(data, "TID_CODE_FILE_INFO_LEVEL");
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
