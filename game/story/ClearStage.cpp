#include "game/story/ClearStage.h"

#include "game/account/login/VMainLoginDialog.h"
#include "game/ui/VUIManager.h"

void ClearStageExcept(List<std::string> kept) {
    kept.insert(kept.end(), {"Main_Dialog", "Main_Dialog_Lite", "Main_Palace_Dialog", "Main_Palace_Room_Dialog"});
    for (const char* notice : {"Main_Real_Name_Tips_Dialog", "Main_Under_Age_Tips_Dialog"})
        if (auto dialog = VUIManager::FindDialogByName(notice); dialog && dialog->isTopUI) kept.push_back(notice);
    if (VMainLoginDialog::isLogoutIng()) kept.insert(kept.end(), {"Main_Login_Dialog", "Main_Festival_Login_Dialog"});
    VUIManager::ClearDialogsExcept(kept);
}
