#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/activities/luckydraw/VLuckyDrawLogic.h"
#include "game/debug/DebugCommands.h"

static void forgetAll() {
    VLuckyDrawHelper::EventData().ClearData();
    VLuckyDrawLogic::InitJackpot();
}

static const DebugCommands luckyDrawCommands(401, [](VCommonDebugDialog& dialog) {
    constexpr auto tab = ItemGroup::GroupPalace;
    int& jackpot = dialog.Keep(0);
    dialog.AddButton("重置小店", &forgetAll, tab);
    dialog.AddButton("刷新小店奖池", [&jackpot] { VLuckyDrawLogic::RefreshJackpot(jackpot); }, tab);
    dialog.AddInputField("刷新小店奖池", Typed(jackpot), tab, {.placeholder = "小店奖池id"});
    dialog.AddButton(
        "奖池收集完成标记", [] { VLuckyDrawLogic::SetAllWonShown(!VLuckyDrawLogic::IsAllWonShown()); }, tab);
});
