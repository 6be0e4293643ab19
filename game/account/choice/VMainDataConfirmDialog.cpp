#include "game/account/choice/VMainDataConfirmDialog.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainDataConfirmDialog, "Main_Data_Confirm_Dialog");

void SaveSummary::Show(const VUserData& save, const char* levelText) const {
    VLocalizeLabel::SetText(level, levelText, save.GetLevel());
    const StableTime savedAt = save.GetRecentLocalStableTime();
    const LocalDate date = LocalDate::Of(savedAt);
    if (savedAt > 0)
        VLocalizeLabel::SetText(time, "TID_UI_SAVE_TIME", date.Month(), date.Day(), Format("{0:D2}", date.Hour()),
                                Format("{0:D2}", date.Minute()));
    else
        time->text = "";
    gems->text = std::to_string(save.GetGems());
    coins->text = std::to_string(save.GetCoins());
    auto newest = save.ownedHouses->NewestMainHouse();
    if (!newest) return;
    VLocalizeLabel::SetText(house, newest->Title);
    housePicture->sprite = VResourceManagerEx::LoadImageOrRaw(newest->Avatar);
}

void VMainDataConfirmDialog::Init(const VUserData& data, bool isLocal, Callback<bool> confirm, Callback<> cancel) {
    _isLocal = isLocal;
    confirmHdl = std::move(confirm);
    cancelHdl = std::move(cancel);
    goLocal->SetActive(isLocal);
    goSvr->SetActive(!isLocal);
    const SaveSummary server{txtLevelServer, txtTimeServer,  txtGemServer,
                             txtCoinServer,  txtHouseServer, imgHouseServer};
    if (isLocal)
        ShowAlso(data);
    else
        server.Show(data, "TID_CODE_FILE_INFO_LEVEL");
}

void VMainDataConfirmDialog::ShowAlso(const VUserData& localData) {
    goLocal->SetActive(true);
    const SaveSummary local{txtLevelLocal, txtTimeLocal, txtGemLocal, txtCoinLocal, txtHouseLocal, imgHouseLocal};
    local.Show(localData, "TID_CODE_FILE_INFO_LEVEL");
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
