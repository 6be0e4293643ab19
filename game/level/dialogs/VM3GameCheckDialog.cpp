#include "game/level/dialogs/VM3GameCheckDialog.h"

#include "game/board/VEraseMapBoard.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/match3/model/VEraseDefine.h"

TYPE_NAME(VM3GameCheckDialog, "Game_Check_Dialog");

void VM3GameCheckDialog::Init(Ref<VGameDialogBase> dialog) {
    _dialog = dialog;
    VUIManager::Instance()->maskLayer->object->SetActive(false);
    auto level = VMatch3::VEraseManager::eraseController;
    if (!level) return;
    level->EnterCheckBoardMode();
    auto board = level->eraseMapBoard();
    const float cell = board->Coordinate2WordPos(2.f, 1.f).x - board->Coordinate2WordPos(1.f, 1.f).x;
    // The picture has a hole for a board of the usual size. With its rim it is so many times as large as that board.
    constexpr float timesAsWide = 1.983f / 0.9f, timesAsHigh = 1.815f / 0.9f;
    MaskLayer->Rectangle().SetSize({cell * VMatch3::VEraseDefine::DEFAULT_MAP_W * timesAsWide,
                                    cell * VMatch3::VEraseDefine::DEFAULT_MAP_H * timesAsHigh});
}

void VM3GameCheckDialog::OnClose() {
    VUIManager::Instance()->maskLayer->object->SetActive(true);
    VUIManager::PopDialog(this, loose([dialog = _dialog] {
        if (dialog) dialog->Appear();
    }));
    if (auto level = VMatch3::VEraseManager::eraseController) level->ExitCheckBoardMode();
}
