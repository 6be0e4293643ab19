#include "game/activities/signin/VLoginCycleRewardLogic.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/activities/signin/VMonthlySignInLogic.h"
#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/signin/VWeekendRewardHelper.h"
#include "game/debug/DebugCommands.h"

static const DebugCommands loginCycleCommands(20, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("Show8日", [] { VLoginCycleRewardLogic::ShowDialog(true); }, ItemGroup::Default);
});

static const DebugCommands signInCommands(51, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("7days清除", [] { VSevenDaysRewardData::Current().Reset(); }, ItemGroup::None);
    dialog.AddButton("显示每月签到", [] { VMonthlySignInLogic::ShowDialog(); }, ItemGroup::None);
    dialog.AddButton("重置每月签到", [] { VMonthlySignInData::Current().ForceRefreshMonth(); }, ItemGroup::None);
});

static const DebugCommands weekendCommands(251, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清空周一活动数据", [] { VWeekendRewardHelper::Data().Reset(); }, ItemGroup::None);
});
