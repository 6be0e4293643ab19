#include "game/debug/DebugCommands.h"
#include "game/home/housereturn/VMainReturnHouseDialog.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

static void reload(const VAssetBundleName& bundle) {
    VResourceManagerEx::UnloadAsset(bundle, true);
    VResourceManagerEx::LoadBundle(bundle, {.m_LoadAssetSuccessCallback = {},
                                            .m_LoadAssetFailureCallback = [](VLoadResourceStatus, const std::string&) {
                                                Log::Info("Festival Res load Failed");
                                            }});
}

// While a tester looks at a house that comes back, its new pictures show at once.
static const DebugCommands houseReturnCommands(332, [](VCommonDebugDialog& dialog) {
    dialog.Listen(VResourceManagerEx::ResourceUpdateChange,
                  [&dialog](const Shared<VUpdateTask>& task, const std::string&) {
                      auto house = VUIManager::FindDialogByName("Main_Return_House_Dialog");
                      if (task->Status == VTaskStatus::Done && dialog.IsOpen() && house.as<VMainReturnHouseDialog>())
                          reload(task->UserData->AssetBundleName);
                  });
});
