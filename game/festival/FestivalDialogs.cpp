#include "game/festival/VFestivalHelper.h"
#include "game/festival/VMainFestivalDetailDialog.h"
#include "game/festival/packs/VMainFestivalOvertimePackDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

Ref<VGameDialogBase> VFestivalHelper::ShowFestivalUi(Festival festival) {
    if (!VGameRuntime::IsIAPEnabled() && festival->PlatformId == "launch_sale") return nullptr;
    auto dialog = VUIManager::PushDialog<VGameDialogBase>(festival->FestivalUi);
    if (auto detail = dialog.as<VMainFestivalDetailDialog>()) detail->Init();
    return dialog;
}

Ref<VGameDialogBase> VFestivalHelper::ShowFestivalOvertimePack(bool tipIfFail, const std::string& popSlot) {
    if (!IsResourceLoaded(LatestFestival())) {
        if (tipIfFail) GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
        return nullptr;
    }
    auto dialog = VUIManager::PushDialog<VMainFestivalOvertimePackDialog>("Main_Festival_Overtime_Package_Dialog",
                                                                          {.bundleName = LatestFestival()});
    if (dialog) dialog->Init(VTableManager::GetFestivalByID(LatestFestivalId()), popSlot);
    return dialog;
}
