#include "game/debug/DebugCommands.h"

static const DebugCommands updateCommands(215, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除更新CD", [] { Preferences.Delete("last.rec.update.time"); }, ItemGroup::None);
});

// From the next login on.
static const DebugCommands returningPlayerCommands(252, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("切换回归奖励状态", [] {
        static constexpr const char* key = "debug.regress.user";
        Preferences.SetInt(key, Preferences.GetInt(key) != 1);
        Preferences.Save();
    }, ItemGroup::None);
});
