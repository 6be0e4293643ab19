#include "game/activities/extralevel/VMainExtraLevelTimeOutDialog.h"

#include "game/ui/VUIManager.h"

TYPE_NAME(VMainExtraLevelTimeOutDialog, "Main_Extra_Level_Time_Out_Dialog");

void VMainExtraLevelTimeOutDialog::OnClose() {
    VUIManager::PopDialog(this, [] { Send(ExtraLevelEvents::ExtraLevelBackToMainRoom::Create({})); });
}
