#include "game/debug/DebugCommands.h"
#include "game/shell/popup/MainUpdateIntroductionDialog.h"
#include "game/ui/VUIManager.h"

static const DebugCommands ratingCommands(56, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("打印评分条件信息", [] { Send<GameEvents::DumpRateInfo>(); }, ItemGroup::None);
});

static void showNewestIntroduction() {
    Row<MutableUpdateEntry> newest;
    for (auto row : VTableManager::GetVersionUpdate().entries)
        if (!newest || row->Id > newest->Id) newest = row;
    if (!newest) return Log::Warning("there is no row of version_update to show");
    VUIManager::PushDialog<MainUpdateIntroductionDialog>("Main_Version_Update_Dialog")->Init(newest);
}

static const DebugCommands introductionCommands(92, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("测试版本更新", &showNewestIntroduction, ItemGroup::Default);
});
