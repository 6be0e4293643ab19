#include "game/festival/FestivalDialogs.h"

#include "game/festival/FestivalNow.h"
#include "game/festival/FestivalResources.h"
#include "game/festival/VMainFestivalDetailDialog.h"
#include "game/festival/packs/VMainFestivalOvertimePackDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

Ref<VGameDialogBase> FestivalDialogs::ShowFestivalUi(Festival festival) {
    if (!VGameRuntime::IsIAPEnabled() && festival->PlatformId == "launch_sale") return nullptr;
    auto dialog = VUIManager::PushDialog<VGameDialogBase>(festival->FestivalUi);
    if (auto detail = dialog.as<VMainFestivalDetailDialog>()) detail->Init();
    return dialog;
}

Ref<VGameDialogBase> FestivalDialogs::ShowFestivalOvertimePack(bool tipIfFail, const std::string& popSlot) {
    if (!FestivalResources::IsResourceLoaded(FestivalNow::LatestFestival())) {
        if (tipIfFail) GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
        return nullptr;
    }
    auto dialog = VUIManager::PushDialog<VMainFestivalOvertimePackDialog>(
        "Main_Festival_Overtime_Package_Dialog", {.bundleName = FestivalNow::LatestFestival()});
    if (dialog) dialog->Init(VTableManager::GetFestivalByID(FestivalNow::LatestFestivalId()), popSlot);
    return dialog;
}
