#include "engine/io/Files.h"
#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserTypeLogic.h"
#include "game/runtime/VGameRuntime.h"

static const DebugCommands copyCommands(65, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("Save", [] { Send<GameEvents::DebugSaveData>(); }, ItemGroup::None);
    dialog.AddButton("Load", [] { Send<GameEvents::DebugLoadData>(); }, ItemGroup::None);
});

static void joinTestGroup(const std::string& typed) {
    const int group = ParseInt(typed);
    VUserData::Current()->abTestGroup = group;
    VGameRuntime::SetCurrentABTestGroup(group);
}

// The player in memory stays, and is saved again with the next change.
static void deleteLocalSave() { Files::Delete(VUserDataLogic::localFilePath() + VUserData::Current()->GetClientId()); }

static const DebugCommands groupCommands(81, [](VCommonDebugDialog& dialog) {
    std::string& group = dialog.Keep(std::string());
    dialog.AddInputField("ABTest", Typed(group), ItemGroup::Default);
    dialog.AddButton("ABTest", [&] { joinTestGroup(group); }, ItemGroup::Default);
    dialog.AddButton("删除本地数据", &deleteLocalSave, ItemGroup::None);
});

static const DebugCommands mergedGroupCommands(324, [](VCommonDebugDialog& dialog) {
    dialog.AddButton(
        "打印统一组号列表", [&dialog] { dialog.SetLine("switchMergeGroupMap", VUserTypeLogic::DumpMergedGroups()); },
        ItemGroup::None);
});
