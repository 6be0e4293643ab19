#include "game/activities/gifts/VPlayerBackLogic.h"
#include "game/debug/DebugCommands.h"

// What it sets counts from the next login on.
static const DebugCommands playerBackCommands(252, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("切换回归奖励状态", [] {
        const bool isBack = Preferences.GetInt(VPlayerBackLogic::KEY_DEBUG_IS_BACK) == 1;
        Preferences.SetInt(VPlayerBackLogic::KEY_DEBUG_IS_BACK, !isBack);
        Preferences.Save();
    }, ItemGroup::None);
});
