#include "game/debug/DebugCommands.h"
#include "game/level/dialogs/VM3EndGameDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/level/dialogs/reprompt/VGameContinueHelper.h"
#include "game/level/dialogs/reprompt/VM3GameContinueReprompt.h"

using VM3GameContinueReprompt::Panel;

// What is only there while a dialog at a level's end is open.
static constexpr auto comesAndGoes = ItemGroup::Group7;

static IRepromptContainer* findContainer() {
    if (auto quitting = World::Find<VM3EndGameDialog>()) return quitting.get();
    if (auto offer = World::Find<VM3GameContinueDialog>()) return offer.get();
    Log::Info("cannot found dialog with IRepromptContainer");
    return nullptr;
}

// The made-up progress that the panel shows in place of the player's.
static void addValues(VCommonDebugDialog& dialog, const Ref<Panel>& panel) {
    for (auto& value : panel->MadeUp()) {
        auto typed = [panel, type = value.typed](const std::string& text) {
            if (panel) type(text);
        };
        const DebugInput input{.placeholder = value.name + " " + value.value};
        dialog.AddInputField(value.name, typed, comesAndGoes, input)->SetActive(true);
    }
    auto refresh = [panel] { panel->DebugRefresh(); };
    dialog.AddButton("刷新二次提示", refresh, comesAndGoes)->SetActive(true);
}

static void buildTool(VCommonDebugDialog& dialog, const Ref<SceneObject>& toolButton) {
    dialog.RemoveAfter(toolButton, comesAndGoes);
    if (!findContainer()) return;
    int& confirmId = dialog.Keep(-1);
    auto& changeButton = dialog.Keep(Ref<SceneObject>());
    auto change = [&dialog, &confirmId, &changeButton] {
        dialog.RemoveAfter(changeButton, comesAndGoes);
        auto container = findContainer();
        auto panel = container ? container->ChangeReprompt(confirmId).as<Panel>() : nullptr;
        if (panel) addValues(dialog, panel);
    };
    changeButton = dialog.AddInputFieldAndButton(
        "更换二次提示", Typed(confirmId, {.empty = Unread::Fails, .otherwise = 0}), change, comesAndGoes,
        {.placeholder = "confirmId", .type = InputType::Integer, .value = "-1"}, "", true);
}

static const DebugCommands repromptCommands(350, [](VCommonDebugDialog& dialog) {
    int& id = dialog.Keep(0);
    dialog.AddInputField("[失败二次确认] 强制显示", Typed(id, {.empty = Unread::Fails}), ItemGroup::Group6,
                         {.placeholder = "失败二次确认Id", .type = InputType::Decimal});
    dialog.AddButton("[失败二次确认] 强制显示", [&id] { VGameContinueHelper::DebugPriorConfirmId = id; },
                     ItemGroup::Group6);
    auto& toolButton = dialog.Keep(Ref<SceneObject>());
    toolButton =
        dialog.AddButton("尝试构建调试工具", [&dialog, &toolButton] { buildTool(dialog, toolButton); }, comesAndGoes);
});
