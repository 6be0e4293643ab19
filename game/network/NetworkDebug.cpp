#include "game/debug/DebugCommands.h"
#include "game/network/SaveConflict.h"

static const DebugCommands conflictCommands(233, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("弹出异地登录", &HandleSaveConflict, ItemGroup::None);
});
