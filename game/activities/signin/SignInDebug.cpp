#include "game/activities/signin/VLoginCycleRewardDialog.h"
#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/debug/DebugCommands.h"
#include "game/ui/VUIManager.h"

static const DebugCommands signInCommands(220, [](VCommonDebugDialog& dialog) {
    dialog.AddButton(
        "Show8日", [] { VUIManager::PushDialog<VLoginCycleRewardDialog>("Main_8days_Dialog")->Init(true); },
        ItemGroup::Default);
    dialog.AddButton("重置7日登录", [] { VSevenDaysRewardData::Current().Reset(); }, ItemGroup::None);
});
