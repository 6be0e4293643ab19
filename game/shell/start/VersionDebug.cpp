#include "game/debug/DebugCommands.h"
#include "game/shell/start/VVersionLogic.h"

static const DebugCommands versionCommands(215, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除更新CD", [] { Preferences.Delete(VVersionLogic::VERSION_UPDATE_KEY); }, ItemGroup::None);
});
