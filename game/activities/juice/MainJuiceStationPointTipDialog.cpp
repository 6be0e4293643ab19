#include "game/activities/juice/MainJuiceStationPointTipDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/juice/MainJuiceStationDialog.h"
#include "game/activities/juice/VJuiceActiveDialogHelper.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(MainJuiceStationPointTipDialog, "Main_Juice_Station_Point_Tip_Dialog");

void MainJuiceStationPointTipDialog::Init(bool isPointEnough) {
    _isPointEnough = isPointEnough;
    codeEnoughRoot->SetActive(isPointEnough);
    codeNotEnoughRoot->SetActive(!isPointEnough);
}

void MainJuiceStationPointTipDialog::OnClickOk() {
    if (_isPointEnough) return CloseAndPreserveMask([] { VJuiceActiveDialogHelper::OpenMainDialog(); });
    if (auto station = VUIManager::FindDialogByName(MainJuiceStationDialog::TEMPLATE)) {
        ChestRewards::LandAtOnce(station);
        VUIManager::PopDialog(station);
    }
    VGameStartButton::CloseAndPrepareNextLevel(this);
}
