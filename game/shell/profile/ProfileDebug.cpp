#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shell/profile/VMainNameChangeDialog.h"
#include "game/tables/defs/VTablePlayerName.h"
#include "game/tables/queries/VTableEntryUtils.h"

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

// ---- head pictures and their frames ----
template <class DecoratorRow> static void grantDecorator(VDecoratorType type, DecoratorRow row) {
    if (row && !VTableEntryUtils::IsDefaultType(row)) VUserData::Current()->headIconManagerData->Add(type, row->Id);
}

static const DebugCommands headCommands(338, [](VCommonDebugDialog& dialog) {
    constexpr auto group = ItemGroup::None;
    int &picture = dialog.Keep(0), &frame = dialog.Keep(0);
    dialog.AddButton("[头像]清空获得", [] { VUserData::Current()->headIconManagerData->Clear(); }, group);
    dialog.AddInputField("[头像]添加头像", Typed(picture), group, {.placeholder = "头像Id"});
    dialog.AddButton("[头像]添加头像", [&] {
        grantDecorator(VDecoratorType::HeadSculpture, VTableManager::GetHeadSculptureByID(picture));
    }, group);
    dialog.AddInputField("[头像]添加像框", Typed(frame), group, {.placeholder = "像框Id"});
    dialog.AddButton("[头像]添加像框",
                     [&] { grantDecorator(VDecoratorType::HeadFrame, VTableManager::GetHeadFrameByID(frame)); }, group);
});
