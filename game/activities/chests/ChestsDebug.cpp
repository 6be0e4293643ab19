#include "game/activities/chests/VChestUtils.h"
#include "game/debug/DebugCommands.h"

static void measureChest(int chestId) {
    constexpr int draws = 10000;
    Dict<int, int> timesDrawn;
    for (int i = 0; i < draws; ++i)
        for (const VChestRewardItem& item : VChestUtils::GenerateChestItems(chestId)) ++timesDrawn[item.ItemEntry->Id];
    for (auto& [itemId, times] : timesDrawn)
        Log::Info("chest itemId:{0} weight:{1}", itemId, static_cast<float>(times) * 100 / draws);
}

static const DebugCommands chestCommands(103, [](VCommonDebugDialog& dialog) {
    int& chestId = dialog.Keep(0);
    dialog.AddInputField("测试chest概率", Typed(chestId), ItemGroup::None);
    dialog.AddButton("测试chest概率", [&] { measureChest(chestId); }, ItemGroup::None);
});
