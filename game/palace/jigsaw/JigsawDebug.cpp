#include "game/debug/DebugCommands.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"

using Jigsaws = VJigsawHelper;

static void logQuests(VCommonDebugDialog& dialog) {
    const std::string quests = Jigsaws::JigsawData().LogQuest(Jigsaws::PalaceJigsawId);
    dialog.SetLine("LogPalaceQuest", quests);
    Log::Info(quests);
}

static void drawQuestsAnew() { Jigsaws::JigsawData().ResetQuest(Jigsaws::PalaceJigsawId, LocalDate::Now().Date()); }

static void addDebris(int count) {
    VPalaceData& palace = SavedPalace::PalaceData();
    palace.SetPalaceDebrisCount(palace.PalaceDebrisCount() + count);
}

static const DebugCommands jigsawCommands(403, [](VCommonDebugDialog& dialog) {
    constexpr auto tab = ItemGroup::GroupPalace;
    constexpr int palace = Jigsaws::PalaceJigsawId;
    int& debris = dialog.Keep(0);
    int& quest = dialog.Keep(0);
    int& progress = dialog.Keep(0);
    int& draws = dialog.Keep(0);
    dialog.AddButton("打印任务信息", [&dialog] { logQuests(dialog); }, tab);
    dialog.AddButton("关闭所有任务", [] { Jigsaws::JigsawData().ClearQuestDebug(palace); }, tab);
    dialog.AddButton("重置所有任务", &drawQuestsAnew, tab);
    dialog.AddInputField("任务id", Typed(quest), tab, {.placeholder = "questId"});
    dialog.AddInputField("进度", Typed(progress), tab, {.placeholder = "initCond"});
    dialog.AddButton("添加任务", [&] { Jigsaws::JigsawData().AddQuestDebug(palace, quest, progress); }, tab);
    dialog.AddButton("修改任务", [&] { Jigsaws::JigsawData().ModifyQuestDebug(palace, quest, progress); }, tab);
    dialog.AddInputField("进度刷新次数", Typed(draws), tab, {.placeholder = "palaceQuestRefreshCounter"});
    dialog.AddButton("修改进度刷新次数", [&] { Jigsaws::JigsawData().SetQuestRefreshCounter(palace, draws); }, tab);
    dialog.AddInputField("添加拼图碎片", Typed(debris), tab, {.placeholder = "count"});
    dialog.AddButton("添加拼图碎片", [&debris] { addDebris(debris); }, tab);
    dialog.AddButton("拼图界面", [] { VMainPalacePuzzleDialog::Show(); }, tab);
});
