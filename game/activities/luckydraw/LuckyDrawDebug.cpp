#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/activities/luckydraw/VLuckyDrawLogic.h"
#include "game/debug/DebugCommands.h"

static void forgetAll() {
    VLuckyDrawHelper::EventData().ClearData();
    VLuckyDrawLogic::InitJackpot();
}

static void switchAllWonShown() {
    const bool before = VLuckyDrawLogic::IsAllWonShown();
    VLuckyDrawLogic::SetAllWonShown(!before);
    Log::Info("VLuckyDrawHelper  last HasShowObtainedAllSpecialRewardsDialog {0}", before ? 1 : 0);
    Log::Info("VLuckyDrawHelper  new HasShowObtainedAllSpecialRewardsDialog {0}", before ? 0 : 1);
}

static const DebugCommands luckyDrawCommands(404, [](VCommonDebugDialog& dialog) {
    constexpr auto tab = ItemGroup::GroupPalace;
    int& jackpot = dialog.Keep(1);
    dialog.AddButton("重置小店", &forgetAll, tab);
    dialog.AddButton("刷新小店奖池", [&jackpot] { VLuckyDrawLogic::RefreshJackpot(jackpot); }, tab);
    dialog.AddInputField("刷新小店奖池", Typed(jackpot, {.empty = Unread::Fails, .otherwise = 1}), tab,
                         {.placeholder = "小店奖池id", .type = InputType::Integer});
    dialog.AddButton("奖池收集完成标记", &switchAllWonShown, tab);
});
