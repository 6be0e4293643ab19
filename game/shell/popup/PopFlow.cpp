#include "game/shell/popup/PopFlow.h"

#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VCommonEmptyDialog.h"
#include "game/ui/VUIManager.h"

Ref<VGameDialogBase> PopFlow(Callback<Callback<>> flow) {
    Ref<VGameDialogBase> standIn = VUIManager::PushDialog<VCommonEmptyDialog>("Common_Empty_Dialog");
    standIn->getDelayTimePopCallBack = loose([flow](Callback<> next) {
        if (!engine::guard("PopFlow", [&] { flow(next); })) next();
    });
    RoutineExtensions::ExecuteNextFrame(loose([standIn] {
        if (standIn) standIn->OnClose();
    }));
    return standIn;
}
