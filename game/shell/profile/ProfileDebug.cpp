#include "game/debug/DebugCommands.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/profile/VMainNameChangeDialog.h"

// Made-up players must have names that a player could choose.
static void checkNames() {
    std::string unfit;
    for (auto row : VTableManager::GetPlayerName().entries) {
        const std::string& name = row->ChsName;
        const bool isShort = GameUtils::LimitStringLen(name, VMainNameChangeDialog::MAX_LENGTH) == name;
        if (!isShort || !VMainNameChangeDialog::InputValidation(name)) unfit += std::to_string(row->Id) + ":" + name;
    }
    if (unfit.empty())
        Log::Info("PlayerName全部检测通过");
    else
        Log::Error("以下名称未通过检测:" + unfit);
}

static const DebugCommands nameCommands(106, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("Name检测", &checkNames, ItemGroup::None);
});
