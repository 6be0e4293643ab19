#include "game/debug/DebugCommands.h"

static const DebugCommands updateCommands(215, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除更新CD", [] { Preferences.Delete("last.rec.update.time"); }, ItemGroup::None);
});
